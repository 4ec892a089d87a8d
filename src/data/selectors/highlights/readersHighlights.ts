import type { AppState } from '@/store/appReducer';
import { getSelectedSyllabusInterval } from '../syllabusIntervals';
import {
  getChapterWithHighlights,
  getChapterWithSyllabusHighlights,
  getHighlightsForPreview,
  getSyllabusHighlightsForPreview,
} from './chapterHighlights';
import {
  chapterHighlightsResourceBySyllabusSelector,
  getSelectedIntervalChapterHighlightsResource,
} from './highlightResources';

type PlaceOfChapter = Parameters<typeof getChapterWithHighlights>[1];

/** Coordinators see all marks of a syllabus; others their own, and those that were shared with them. */
const seesSyllabus = ({ user }: AppState, syllabusId?: string) => Boolean(syllabusId) && user.isCoordinator();

export const getReadersChapter = (state: AppState, place: PlaceOfChapter) =>
  (seesSyllabus(state, place.syllabusId) ? getChapterWithSyllabusHighlights : getChapterWithHighlights)(state, place);

export const getReadersHighlightsForPreview = (state: AppState, place: PlaceOfChapter) =>
  (seesSyllabus(state, place.syllabusId) ? getSyllabusHighlightsForPreview : getHighlightsForPreview)(state, place);

/** Null while no interval is known. */
export function getReadersHighlightsResource(state: AppState, syllabusId = '') {
  const interval = getSelectedSyllabusInterval(state);
  return interval && seesSyllabus(state, syllabusId)
    ? chapterHighlightsResourceBySyllabusSelector(syllabusId, interval)(state)
    : getSelectedIntervalChapterHighlightsResource(state);
}
