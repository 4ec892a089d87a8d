import { buildIndex, rank, search, tokenizer } from './textSearchIndex';

interface Page {
  title?: unknown;
  h1?: unknown;
}
const weights = { title: 1, h1: 0.4 };
const find = (pages: Page[], query: string, limit?: number) =>
  search(buildIndex(pages, weights), query, { limit }).map((page) => pages.indexOf(page));

test.each<[text: unknown, words: string[]]>([
  ['ÁGUA, água  e Ação!', ['agua', 'agua', 'e', 'acao']],
  ['um\u00a0bem-estar — «sim»', ['um', 'bem', 'estar', 'sim']],
  ["copo d'agua (3.5) _x_ é", ['copo', "d'agua", '3.5', '_x_', 'e']],
  ['<b class="x">Água</b>&nbsp; &nbsp;', ['agua&nbsp', 'nbsp']],
  [' -- ... ', []],
  [12, []],
  [['água'], []],
  [undefined, []],
])('%j is cut into %j', (text, words) => {
  expect(tokenizer(text)).toEqual(words);
});

test.each([
  ['agua', [0.6261, 0.1]],
  ['agua agua', [0.6261 * 2, 0.2]],
  ['agua sol', [0.31305, 0.1]],
  ['agua vida', [1.07331, 0.1]],
])('the pages found for "%s" have the scores %j', (query, scores) => {
  const pages: Page[] = [
    { title: 'Água e vida', h1: 'A água' },
    { title: 'Aguapé', h1: '' },
  ];
  const ranked = rank(buildIndex(pages, weights), query);
  expect(ranked.map(({ doc }) => pages.indexOf(doc))).toEqual([0, 1]);
  ranked.forEach(({ score }, at) => {
    expect(score).toBeCloseTo(scores[at] ?? Number.NaN, 5);
  });
});

test('equal scores keep the order of the tree: digits first, then the letters as they came', () => {
  const pages = ['xb', 'xa', 'x2', 'x1'].map((title) => ({ title }));
  expect(find(pages, 'x')).toEqual([3, 2, 0, 1]);
  expect(find(pages, 'x', 2)).toEqual([3, 2]);
  expect([find(pages, 'x', 0), find(pages, '- ?'), find(pages, ''), find(pages, 'y')]).toEqual([[], [], [], []]);
});

test('an index that is built in portions finds the same', () => {
  const pages: Page[] = ['Água', 'Sol e água', 'Aguapé'].map((title) => ({ title }));
  let index = buildIndex<Page>([], weights);
  for (const page of pages) index = buildIndex([page], weights, index);
  expect(rank(index, 'agua')).toEqual(rank(buildIndex(pages, weights), 'agua'));
});
