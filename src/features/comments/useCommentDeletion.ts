import { useCallback, useState } from 'react';
import { deleteComment } from '@/actions/comments';
import { track } from '@/common/reports/track';
import { useIsOpen } from '@/kit/useIsOpen';
import { useLatest } from '@/kit/useLatest';
import { useAppDispatch, useGetState } from '@/store/hooks';

/** "asked" shows the question on the comment's card. */
export type DeletionStep = 'asked' | 'deleting';

/** Deletes one comment at a time, after a question. One that could not be deleted is asked about again. */
export function useCommentDeletion(place: { syllabusId: string; commentThreadsResourceId: string }) {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const isOpen = useIsOpen();
  const [chosen, setChosen] = useState<{ id: string; step: DeletionStep } | null>(null);
  const [outcome, setOutcome] = useState<'success' | 'error' | null>(null);
  const choose = useCallback((id: string) => setChosen({ id, step: 'asked' }), []);
  const cancel = useCallback(() => setChosen(null), []);
  const forgetOutcome = useCallback(() => setOutcome(null), []);

  const work = useLatest(async () => {
    if (chosen?.step !== 'asked') return;
    const { id } = chosen;
    setChosen({ id, step: 'deleting' });
    setOutcome(null);
    const isDeleted = await dispatch(deleteComment({ ...place, commentId: id }));
    if (isDeleted) {
      const deletionPerformedBy = getState().user.membershipId;
      track('Comment Deleted', { ...place, commentId: id, deletionPerformedBy });
    }
    if (!isOpen.current) return;
    setChosen(isDeleted ? null : { id, step: 'asked' });
    setOutcome(isDeleted ? 'success' : 'error');
  });
  const confirm = useCallback(() => void work.current(), [work]);
  return { chosen, outcome, choose, cancel, confirm, forgetOutcome };
}
