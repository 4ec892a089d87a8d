import { useCallback } from 'react';
import { loadChapterAnswers, syncChapterAnswers } from '@/actions/answers/chapterAnswersSync';
import type { Deferred } from '@/store/deferredActions';
import { useFreshAnswers } from './useFreshAnswers';

/** Of a chapter, or of a step that keeps its answers as a chapter does. What this device had written without them follows. */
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
