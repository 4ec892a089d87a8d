import { useCallback } from 'react';
import { syncChapterHighlights } from '@/actions/highlights';
import { fetchResources } from '@/data/resources/fetchResources';
import { getReadersHighlightsResource } from '@/data/selectors/highlights/readersHighlights';
import type { Chapter } from '@/model/models/Chapter';
import type { Deferred } from '@/store/deferredActions';
import { useAppSelector } from '@/store/hooks';
import { useFreshAnswers } from '../answers/useFreshAnswers';
import { useFreshChapterAnswers } from '../answers/useFreshChapterAnswers';

/**
 * For each screen on which people write in a chapter: fetches the chapter's answers and highlights anew, then sends
 * those that still wait on this device.
 */
export function useWhatReadersWrote({ id, collectionId }: Pick<Chapter, 'id' | 'collectionId'>, syllabusId?: string) {
  useFreshChapterAnswers(id, collectionId);
  const isYearKnown = useAppSelector((state) => getReadersHighlightsResource(state, syllabusId) !== null);
  const loadMarks = useCallback(
    (): Deferred<Promise<void>> => async (dispatch, getState) => {
      const marks = isYearKnown && getReadersHighlightsResource(getState(), syllabusId);
      if (!marks) return;
      await fetchResources([marks], dispatch, getState().user, { force: true });
      await dispatch(syncChapterHighlights());
    },
    [isYearKnown, syllabusId],
  );
  useFreshAnswers(loadMarks);
}
