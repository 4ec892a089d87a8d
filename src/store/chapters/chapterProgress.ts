import type { AppAction } from '../actionTable';

interface Flags {
  inProgress: boolean;
  error: boolean;
  success: boolean;
}

/** The flags that each action sets; the others stay as they are. */
const flagsAfter: Partial<Record<AppAction['type'], Partial<Flags>>> = {
  CHAPTER_PROGRESS_DELETE_REQUESTED: { inProgress: true },
  CHAPTER_PROGRESS_UPDATE_REQUESTED: { inProgress: true },
  CHAPTER_PROGRESS_UPSERT_REQUESTED: { inProgress: true, error: false, success: false },
  CHAPTER_PROGRESS_DELETE_SUCCESS: { inProgress: false, error: false },
  CHAPTER_PROGRESS_UPDATE_SUCCESS: { inProgress: false, error: false },
  CHAPTER_PROGRESS_UPSERT_SUCCESS: { inProgress: false, error: false, success: true },
  CHAPTER_PROGRESS_DELETE_ERROR: { inProgress: false, error: true },
  CHAPTER_PROGRESS_UPDATE_ERROR: { inProgress: false, error: true },
  CHAPTER_PROGRESS_UPSERT_ERROR: { inProgress: false, error: true, success: false },
};

const flag =
  (name: keyof Flags) =>
  (state = false, action: AppAction) =>
    flagsAfter[action.type]?.[name] ?? state;

/** How the latest check-in, check-out or reset of a chapter went. */
export const chapterProgressSlices = {
  chapterProgressError: flag('error'),
  chapterProgressRequestInProgress: flag('inProgress'),
  chapterProgressSuccess: flag('success'),
};
