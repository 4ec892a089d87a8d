import { stripHtmlTags } from '@/common/htmlUtils';
import { buildIndex, type TextSearchIndex } from '@/common/textSearchIndex';
import type { ChapterDescription } from '@/model/records/chapter';
import { specialCardNames } from './cardNames';

/** How much a word counts in each text of a chapter. */
const fieldWeights = {
  title: 1,
  thematicUnitName: 0.6,
  topicSearchTerms: 0.5,
  cardTitleSearchTerms: 0.4,
  h1searchTerms: 0.4,
  h2searchTerms: 0.2,
};

const writtenAsTags = ['p', 'h[1-9]', 'em', 'strong'];

/** Nobody has checked the `headers` of a chapter: a list may be missing, or hold something else than texts. */
const textsOf = (list: unknown): string[] =>
  Array.isArray(list) ? list.filter((item) => typeof item === 'string' && item.trim()) : [];

export const buildTopicSearchTerms = ({ termsAndConcepts }: Pick<ChapterDescription, 'termsAndConcepts'>) =>
  textsOf(termsAndConcepts).join(' ');

/** The titles that a chapter's own pages have, without those that every chapter repeats. */
export const buildCardTitleSearchTerms = ({ headers }: Partial<Pick<ChapterDescription, 'headers'>>) =>
  textsOf(headers?.cardTitle)
    .filter((title) => !specialCardNames.includes(title))
    .map((title) => stripHtmlTags(title, writtenAsTags))
    .join(' ')
    .trimStart();

const toSearchRecord = <Description extends ChapterDescription>(description: Description) => ({
  ...description,
  thematicUnitName: description.thematicUnit?.name,
  topicSearchTerms: buildTopicSearchTerms(description),
  cardTitleSearchTerms: buildCardTitleSearchTerms(description),
  h1searchTerms: textsOf(description.headers?.h1).join(' '),
  h2searchTerms: textsOf(description.headers?.h2).join(' '),
});

export type ChapterSearchIndex<Description extends ChapterDescription> = TextSearchIndex<
  ReturnType<typeof toSearchRecord<Description>>
>;

export const buildIndexForChapterDescriptions = <Description extends ChapterDescription>(
  descriptions: readonly Description[],
  begun?: ChapterSearchIndex<Description>,
) => buildIndex<ReturnType<typeof toSearchRecord<Description>>>(descriptions.map(toSearchRecord), fieldWeights, begun);
