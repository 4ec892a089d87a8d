import type { ChapterHighlight } from '@/model/models/ChapterHighlight';
import type { AppState } from '@/store/appReducer';

/** Looks in the lists of all intervals, not only of the selected one: unsent highlights wait in any of them. */
export const findHighlight = ({ chapterHighlightsResourceBySyllabusInterval: lists }: AppState, id: string) =>
  Object.values(lists).find(({ data }) => data?.[id])?.data?.[id];

/** Gives a function that finds an opened highlight, or its last record if another device has deleted it meanwhile. */
export function createHighlightReader(opened: ChapterHighlight) {
  let last = opened;
  return (state: AppState): ChapterHighlight => {
    last = findHighlight(state, opened.id) ?? last;
    return last;
  };
}
