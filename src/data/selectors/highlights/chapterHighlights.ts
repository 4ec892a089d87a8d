import { groupBy } from 'es-toolkit';
import { lruMemoize, weakMapMemoize } from 'reselect';
import { areListsShallowEqual } from '@/common/utils';
import { getHighlightables } from '@/model/highlights/getHighlightables';
import { markChapter } from '@/model/highlights/markChapter';
import { matchHighlights } from '@/model/highlights/matchHighlights';
import type { Chapter } from '@/model/models/Chapter';
import type { ChapterHighlight } from '@/model/models/ChapterHighlight';
import type { Paragraph } from '@/model/records/chapter';
import type { AppState } from '@/store/appReducer';
import { getChapterFromVersionOrCollection } from '../chapters';
import { getSelectedSyllabusInterval } from '../syllabusIntervals';

type OfChapter = { chapterId: string; syllabusId?: string };
type PlaceOfChapter = OfChapter & { versionId?: string; collectionId?: string };
type GetHighlights = (state: AppState, of: OfChapter) => ChapterHighlight[];

/** The highlights of one paragraph, or those of a text that the chapter no longer has. */
export type HighlightPreviewGroup = { highlights: ChapterHighlight[] } & (
  | { highlightable: Paragraph; cardIndex: number }
  | { highlightable: Pick<Paragraph, 'content'>; cardIndex: null }
);

/** Gives the same list as long as its highlights are the same: with a new list the chapter would be built again. */
const createPicker = weakMapMemoize((_source: 'interval' | 'syllabus', chapterId: string) =>
  lruMemoize(
    (highlights: Record<string, ChapterHighlight> = {}) =>
      Object.values(highlights).filter((one) => one.chapterId === chapterId && !one.syncStatus.needsDelete),
    { resultEqualityCheck: areListsShallowEqual },
  ),
);

/** The chapter's highlights that the reader may see in the selected interval. */
export const getHighlights: GetHighlights = (state, { chapterId }) => {
  const interval = getSelectedSyllabusInterval(state);
  const held = interval && state.chapterHighlightsResourceBySyllabusInterval[interval.displayName];
  return createPicker('interval', chapterId)(held?.data);
};

/** All highlights of the chapter in one syllabus, for coordinators. */
export const getSyllabusHighlights: GetHighlights = (state, { chapterId, syllabusId = '' }) =>
  createPicker('syllabus', chapterId)(state.chapterHighlightsResourceBySyllabus[syllabusId]?.data);

const match = weakMapMemoize((chapter: Chapter, highlights: ChapterHighlight[]) => {
  const { matchesByHighlightable, unmatchedHighlights } = matchHighlights(getHighlightables(chapter), highlights);
  return { marked: markChapter(chapter, matchesByHighlightable), unmatchedHighlights };
});

const groupByCard = weakMapMemoize(
  (chapter: Chapter): Record<string, ChapterHighlight[]> =>
    Object.fromEntries(
      chapter.cards.map((card) => [card.id, getHighlightables(card).flatMap(({ highlights }) => highlights)]),
    ),
);

const groupForPreview = weakMapMemoize((chapter: Chapter, highlights: ChapterHighlight[]): HighlightPreviewGroup[] => {
  const { marked, unmatchedHighlights } = match(chapter, highlights);
  const found = marked.cards.flatMap((card, cardIndex) =>
    getHighlightables(card)
      .filter((paragraph) => paragraph.highlights.length > 0)
      .map((highlightable) => ({ highlights: highlightable.highlights, highlightable, cardIndex })),
  );
  const lost = Object.entries(groupBy(unmatchedHighlights, ({ content }) => content));
  return [
    ...found,
    ...lost.map(([content, ofText]) => ({ highlights: ofText, highlightable: { content }, cardIndex: null })),
  ];
});

const nothing = { byCardId: {}, forPreview: [] };

const createSelectors = (getOwn: GetHighlights) => {
  const getChapter = (state: AppState, place: PlaceOfChapter) => {
    const chapter = getChapterFromVersionOrCollection(state, place);
    return chapter && match(chapter, getOwn(state, place)).marked;
  };
  return {
    getChapter,
    getByCardId(state: AppState, place: PlaceOfChapter) {
      const chapter = getChapter(state, place);
      return chapter ? groupByCard(chapter) : nothing.byCardId;
    },
    getForPreview(state: AppState, place: PlaceOfChapter) {
      const chapter = getChapterFromVersionOrCollection(state, place);
      return chapter ? groupForPreview(chapter, getOwn(state, place)) : nothing.forPreview;
    },
  };
};

/** The chapter with the highlights in its paragraphs; the highlights of each page; and all, grouped by paragraph. */
export const {
  getChapter: getChapterWithHighlights,
  getByCardId: getHighlightsByCardId,
  getForPreview: getHighlightsForPreview,
} = createSelectors(getHighlights);

export const {
  getChapter: getChapterWithSyllabusHighlights,
  getByCardId: getSyllabusHighlightsByCardId,
  getForPreview: getSyllabusHighlightsForPreview,
} = createSelectors(getSyllabusHighlights);
