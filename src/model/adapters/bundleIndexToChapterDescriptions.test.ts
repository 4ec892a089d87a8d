import { PixelRatio } from 'react-native';
import { indexEntry } from '../../../school/records/collections';
import { bundleIndexToChapterDescriptions } from './bundleIndexToChapterDescriptions';

test.each([
  [1, 'https://cdn.example/1/capa.png', '/1/'],
  [2.75, 'https://cdn.example/2/capa.png', '/2/'],
  [4, 'https://cdn.example/1/capa.png', '/3/'],
])('a screen of density %d takes what suits it, or the plainest picture', (density, thumbnail, folder) => {
  jest.spyOn(PixelRatio, 'get').mockReturnValue(density);
  const entry = { ...indexEntry, thumbnails: { ...indexEntry.thumbnails, '3.0': '' } };
  const [chapter] = bundleIndexToChapterDescriptions([entry], new Set([entry.id]));
  expect(chapter).toMatchObject({ thumbnail, pinned: true, headers: { h1: ['Frações'], cardTitle: ['Para começar'] } });
  expect(chapter?._links.bundle.href).toContain(folder);
});
