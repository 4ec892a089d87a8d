const bundle = (density: string) => ({ href: `https://cdn.example/${density}/2026-03-04T12-30-00_chapter.zip` });

/** One chapter in the index of its collection. */
export const indexEntry = {
  id: '5c1b2d3e4f5a6b7c8d9e0f01',
  version_id: '5f4e5a6b7c8d9e0f1a2b3c04',
  collection_id: '62bcce36ff4e1bc34b13191c',
  display_name: 'Frações',
  description: 'Partes de um todo',
  duration: 4,
  published: true,
  school_year_segment_id: '5bf5b4a74b155808a05cbee0',
  classifications: { subjects: ['5a7209bdc1914d3a26cd8001'] },
  headers_cells: { h1: ['Frações'], h2: ['Metades'], card_title: ['Para começar'] },
  thumbnails: {
    '1.0': 'https://cdn.example/1/capa.png',
    '2.0': 'https://cdn.example/2/capa.png',
    '3.0': 'https://cdn.example/3/capa.png',
  },
  terms_and_concepts: ['numerador'],
  bncc_skill_ids: ['5b000001'],
  collection_credits: ['5b000002'],
  thematic_unit: { id: '5b000003', display_name: 'Números', parent_value_id: '5b000004' },
  virtual_book_url: 'https://books.example/6',
  suplementar: true,
  _links: { bundles: { '1.0': bundle('1'), '2.0': bundle('2'), '3.0': bundle('3') } },
};

export const collectionCredit = {
  id: '5b000002',
  collection_id: indexEntry.collection_id,
  display_name: 'Equipe de Matemática',
  link: 'https://pages.example/creditos',
};

export const youtubeVideo = {
  id: 'v1',
  uri: 'https://videos.example/v1',
  title: 'Um quarto',
  channel_title: 'Aula aberta',
  description: 'Frações com pizza',
  duration: 'PT4M',
  thumbnail: 'https://videos.example/v1.png',
};
