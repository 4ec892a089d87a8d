import { orderBy } from 'es-toolkit';
import { weakMapMemoize } from 'reselect';
import type { ChapterHighlight } from '@/model/models/ChapterHighlight';
import type { User } from '@/model/models/User';
import type { SyllabusInterval } from '@/model/records/syllabus';
import { getSyllabusChapterIds } from '@/model/syllabi/chapterPlans';
import type { AppState } from '@/store/appReducer';
import { createResourceJoiner } from '../../resources/createResourceJoiner';
import { createResourceWrapper } from '../../resources/createResourceWrapper';
import { getSyllabusResourceSelector } from '../syllabus';
import { getSelectedSyllabusInterval } from '../syllabusIntervals';

/** All highlights that the reader may see in the interval. */
export const createChapterHighlightsResourceSelector = weakMapMemoize((syllabusInterval: SyllabusInterval) =>
  createResourceWrapper(
    'chapterHighlightsResource',
    { syllabusInterval },
    (state) => state.chapterHighlightsResourceBySyllabusInterval[syllabusInterval.displayName],
  ),
);

/** Null while no interval is known. */
export function getSelectedIntervalChapterHighlightsResource(state: AppState) {
  const interval = getSelectedSyllabusInterval(state);
  return interval ? createChapterHighlightsResourceSelector(interval)(state) : null;
}

/** All highlights of one syllabus, for coordinators. */
export const chapterHighlightsResourceBySyllabusSelector = weakMapMemoize(
  (syllabusId: string, syllabusInterval: SyllabusInterval) =>
    createResourceWrapper(
      'chapterHighlightsResourceBySyllabus',
      { syllabusId, syllabusInterval },
      (state) => state.chapterHighlightsResourceBySyllabus[syllabusId],
    ),
);

/**
 * The shared highlights, the latest change first. One that was just made on this device has no date yet, and comes
 * before all others.
 */
const getShared = (highlights: Record<string, ChapterHighlight>) =>
  orderBy(
    Object.values(highlights).filter(({ shared }) => shared),
    [({ updatedAt }) => updatedAt?.getTime() ?? Infinity],
    ['desc'],
  );

export const getSharedHighlightsResourceBySyllabusSelector = weakMapMemoize(
  (syllabusId: string, syllabusInterval: SyllabusInterval) =>
    createResourceJoiner(
      'getSharedHighlightsResourceBySyllabusSelector',
      { syllabusId },
      [chapterHighlightsResourceBySyllabusSelector(syllabusId, syllabusInterval)],
      (highlights) => getShared(highlights),
    ),
);

/** The shared highlights of the chapters that the syllabus plans. */
export const getSharedSyllabusHighlightsResourceSelector = weakMapMemoize(
  (syllabusId: string, syllabusInterval: SyllabusInterval, user: User) =>
    createResourceJoiner(
      'sharedSyllabusHighlightsResource',
      { syllabusId, user },
      [getSyllabusResourceSelector(syllabusId), createChapterHighlightsResourceSelector(syllabusInterval)],
      (syllabus, highlights) => {
        const planned = new Set(syllabus ? getSyllabusChapterIds(syllabus) : []);
        return getShared(highlights).filter(({ chapterId }) => planned.has(chapterId));
      },
    ),
);
