import { useCallback } from 'react';
import { loadChapterAnswers, syncChapterAnswers } from '@/actions/answers/chapterAnswersSync';
import type { Deferred } from '@/store/deferredActions';
import { useFreshAnswers } from './useFreshAnswers';

/** Loads the answers of a chapter or of a step of a study plan, then sends those that still wait on this device. */
export const useFreshChapterAnswers = (id: string, collectionId?: string) =>
  useFreshAnswers(
    useCallback(
      (): Deferred<Promise<void>> => async (dispatch) => {
        await dispatch(loadChapterAnswers(id, collectionId));
        await dispatch(syncChapterAnswers());
      },
      [id, collectionId],
    ),
  );
