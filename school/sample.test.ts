import { unzipSync } from 'fflate';

import { buildSchool } from './build';
import { readCells } from './content/cells';
import { inlineHtml } from './content/inline';
import { toBlocks, toLines } from './content/lines';
import { readTables } from './content/tables';
import { openSchool } from './testing';

const school = openSchool();

it('uses every kind of page, box, cell and question somewhere', () => {
  expect([...buildSchool()].filter(([, chapters]) => !chapters.length)).toEqual([]);
});

it('has closed homework for each class with lessons and students', () => {
  const { activities, memberships, studentGroups, syllabi } = school.state;
  const closed = activities.filter((one) => one.type === 'homework' && Date.parse(one.end_date ?? '') < Date.now());
  const without = studentGroups.filter(
    ({ id }) =>
      syllabi.some((one) => one.student_group_ids.includes(id)) &&
      memberships.some((one) => one.roles.includes('student') && one.student_group_ids.includes(id)) &&
      !closed.some((one) => one.student_group_id === id),
  );
  expect(without.map((group) => group.name)).toEqual([]);
});

describe('a chapter', () => {
  const open = async () => {
    const { body: index } = await school.call(
      'GET',
      '/cdn/collections/62bcce36ff4e1bc34b13191c/learning-objects/lo_index.v3.json',
    );
    const [, , entry] = index;
    const { pathname } = new URL(entry._links.bundles['2.0'].href);
    const archive = await school.call('GET', pathname);
    const files = unzipSync(new Uint8Array(await archive.response.arrayBuffer()));
    return { entry, pathname, files, chapter: JSON.parse(new TextDecoder().decode(files['chapter.json'])) };
  };

  it('comes as an archive that holds all it shows, with true sizes', async () => {
    const { files, chapter, pathname } = await open();
    expect(pathname).toMatch(/\/\d{4}-\d\d-\d\dT\d\d-\d\d-\d\d_[^/]+\.zip$/);
    const shown = [...JSON.stringify(chapter).matchAll(/bundle:\/\/([^"]+)/g)].map(([, name = '']) => name);
    expect(shown).toContain('static/camadas.png');
    expect(JSON.stringify(chapter)).toContain('http://school.test/cdn/films/camadas.mp4');
    for (const name of shown) expect([name, files[name]?.length]).toEqual([name, chapter._checks[name].size]);
  });

  it('has paragraphs without line breaks and questions with well-formed ids', async () => {
    const { chapter } = await open();
    const text = JSON.stringify(chapter);
    expect(text).not.toMatch(/<p>[^<]*\\n/);
    const ids = [...text.matchAll(/"question_id":"([^"]+)"/g)].map(([, id]) => id);
    expect(ids.length).toBeGreaterThan(3);
    for (const id of ids) expect(id).toMatch(/^\w+-\w+-\w+-\w+-\w+$/);
  });

  it('has formulas as pictures with their size, and films that the platform knows by address', async () => {
    const { chapter } = await open();
    const caio = await school.as('caio');
    const film = 'http://school.test/cdn/films/camadas.mp4';
    expect((await caio.get(`/youtube-video-info?video_url=${film}`)).body).toMatchObject({
      uri: film,
      title: 'As camadas da Terra',
      duration: 'PT8S',
    });
    expect((await caio.get(`/youtube-video-info?video_url=${film}x`)).status).toBe(404);
    expect(JSON.stringify(chapter)).toContain('"duration":"PT8S"');
    expect(inlineHtml('Meia é $1/2$ de H~2~O.')).toMatch(
      /^Meia é <img src="data:image\/png;base64,[^"]{100,}" style="width: \d+px; height: 38px" data-vantel-katex="true" alt="1\/2"\/> de H<sub>2<\/sub>O\.$/,
    );
  });

  it('is shown in the preview with addresses that work', async () => {
    const { entry } = await open();
    const preview = (await (await school.as('caio')).get(`/preview/learning-objects/${entry.id}?dpr=2&mode=stable`))
      .body;
    const picture = await school.call('GET', new URL(preview.thumbnail).pathname);
    expect([picture.status, picture.type]).toEqual([200, 'image/png']);
  });

  it('costs nothing when the device has it', async () => {
    const lia = await school.as('lia');
    const { response } = await lia.get('/collections');
    const again = await lia.get('/collections', { 'If-None-Match': response.headers.get('ETag') ?? '' });
    expect([again.status, again.body]).toEqual([304, '']);
  });
});

describe('mistakes in the files name their place', () => {
  const reader = {
    id: () => '1',
    file: () => '',
    draw: () => '',
    exercise: () => {
      throw new Error('no exercise expected');
    },
  };
  it.each([
    ['a.txt:1: unknown cell "Nada"', '::: Nada\n:::'],
    ['a.txt:2: "::: QuoteCell" is never closed', 'texto\n::: QuoteCell\ntexto'],
    ['a.txt:3: expected "name: text"', '::: GlossaryCell\nágua: líquido\ngelo\n:::'],
    ['a.txt:2: this line is no item of the list above it', '- um\ndois'],
  ])('%s', (message, text) => {
    expect(() => readCells(toBlocks(toLines(text, 'a.txt')), reader)).toThrow(message);
  });

  it('in tables too', () => {
    const [row] = readTables('calendar.md').table('syllabi');
    expect(() => row?.find('classes', new Map())).toThrow(/^school\/sample\/calendar\.md:\d+: unknown classes "6º A"$/);
  });
});
