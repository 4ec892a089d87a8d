import { range } from 'es-toolkit';
import { tokenizer } from '@/common/textSearchIndex';
import { buildIndexForChapterDescriptions } from '@/model/chapters/chapterSearchIndex';
import { makeDescription } from '@/model/syllabi/fixtures';
import { timeOf } from './chapter';

const syllables = 'ção ma té ria pro gra en si no his tó ca ge o gra fi a li te ra tu'.split(' ');
const words = range(12_000).map((place) =>
  range(2 + (place % 4))
    .map((at) => syllables[Math.floor(place / syllables.length ** at) % syllables.length])
    .join(''),
);
let seed = 1;
/** As in any language, few words make up most of a text. */
const write = (count: number, length: number) =>
  range(count).map(() =>
    range(length)
      .map(() => {
        seed = (seed * 16_807) % 2_147_483_647;
        return words[Math.floor((seed / 2_147_483_647) ** 4 * words.length)];
      })
      .join(' '),
  );

/** As many as a coordinator may have. */
const chapters = range(2000).map((place) =>
  makeDescription({
    id: `c${place}`,
    title: write(1, 4).join(''),
    termsAndConcepts: write(12, 2),
    headers: { cardTitle: write(10, 4), h1: write(8, 4), h2: write(16, 5) },
  }),
);
const texts = chapters.map(({ title, headers, termsAndConcepts }) =>
  [title, termsAndConcepts, ...Object.values(headers)].flatMap((part) => [part].flat().join(' ')),
);

export const name = 'the search index of 2,000 chapters, against cutting their texts into words';

export async function run(): Promise<{ measured: number; beside: number; limit: number; aim: number }> {
  const runs = range(12).map(() => ({
    cut: timeOf(() => texts.map((ofChapter) => ofChapter.map(tokenizer))),
    built: timeOf(() => buildIndexForChapterDescriptions(chapters)),
  }));
  const beside = Math.min(...runs.map(({ cut }) => cut));
  return { measured: Math.min(...runs.map(({ built }) => built)), beside, limit: 5, aim: 3 };
}
