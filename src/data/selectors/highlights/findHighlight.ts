import type { ChapterHighlight } from '@/model/models/ChapterHighlight';
import type { AppState } from '@/store/appReducer';

/** From the lists that are sent, whatever year is in view. */
export const findHighlight = ({ chapterHighlightsResourceBySyllabusInterval: lists }: AppState, id: string) =>
  Object.values(lists).find(({ data }) => data?.[id])?.data?.[id];

/** Reads it anew each time. Once it has left the store, as another device has deleted it, its last record stays. */
export function createHighlightReader(opened: ChapterHighlight) {
  let last = opened;
  return (state: AppState): ChapterHighlight => {
    last = findHighlight(state, opened.id) ?? last;
    return last;
  };
}
