import { useCallback, useState } from 'react';
import { type CommentStatus, deleteComment } from '@/actions/comments';
import { track } from '@/common/reports/track';
import { useIsOpen } from '@/kit/useIsOpen';
import { useLatest } from '@/kit/useLatest';
import { useAppDispatch, useGetState } from '@/store/hooks';

/** At "asked", the comment's card asks whether to delete the comment. */
export type DeletionStep = 'asked' | 'deleting';

/** Deletes one comment at a time, after a question. One that could not be deleted is asked about again. */
export function useCommentDeletion(place: { syllabusId: string; commentThreadsResourceId: string }) {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const isOpen = useIsOpen();
  const [chosen, setChosen] = useState<{ id: string; step: DeletionStep } | null>(null);
  const [outcome, setOutcome] = useState<CommentStatus | null>(null);
  const forgetOutcome = useCallback(() => setOutcome(null), []);
  // The notice goes: its "Tentar Novamente" is for the comment that could not be deleted, and must not delete this one.
  const choose = useCallback((id: string) => {
    setChosen({ id, step: 'asked' });
    setOutcome(null);
  }, []);
  const cancel = useCallback(() => {
    setChosen(null);
    setOutcome(null);
  }, []);

  const work = useLatest(async () => {
    if (chosen?.step !== 'asked') return;
    const { id } = chosen;
    setChosen({ id, step: 'deleting' });
    setOutcome(null);
    const status = await dispatch(deleteComment({ ...place, commentId: id }));
    if (status === 'success') {
      const deletionPerformedBy = getState().user.membershipId;
      track('Comment Deleted', { ...place, commentId: id, deletionPerformedBy });
    }
    if (!isOpen.current) return;
    setChosen(status === 'error' ? { id, step: 'asked' } : null);
    setOutcome(status);
  });
  const confirm = useCallback(() => void work.current(), [work]);
  return { chosen, outcome, choose, cancel, confirm, forgetOutcome };
}
