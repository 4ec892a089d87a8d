import { useEffect, useState } from 'react';
import { giveUpComment, saveComment } from '@/actions/comments';
import { logError } from '@/common/reports/log';
import { track } from '@/common/reports/track';
import { holdUnsavedWork } from '@/common/unsavedWork';
import { fetchResources } from '@/data/resources/fetchResources';
import { getCommentThreadsMetadataBySyllabusIdResourceSelector } from '@/data/selectors/commentThreads';
import { useIsOpen } from '@/kit/useIsOpen';
import { useLatest } from '@/kit/useLatest';
import { useSending } from '@/kit/useSending';
import {
  checkCommentThreadMatchesStudentGroupAndResource,
  createComment,
  type NewCommentData,
} from '@/model/comments/commentThreadUtils';
import * as appState from '@/platform/appState';
import type { AppState } from '@/store/appReducer';
import { useAppDispatch, useAppSelector, useGetState } from '@/store/hooks';

export interface CommentOutcome {
  status: 'success' | 'error';
  /** Sends what stands in the field by then. */
  tryAgain(): void;
}

export interface CommentSending {
  place: Omit<NewCommentData, 'id' | 'text'>;
  onOutcome(outcome: CommentOutcome | null): void;
  onCommentCreated?(): void;
}

/** The comment that its writer has sent from this place, unless the school is known to have it. */
const findUnsent = ({ unsentComments }: AppState, place: CommentSending['place']) =>
  Object.values(unsentComments).find(
    (comment) =>
      (comment.status === 'sending' || comment.status === 'failed') &&
      checkCommentThreadMatchesStudentGroupAndResource(
        comment,
        place.commentThreadsResourceId,
        place.studentGroupTagIds,
        place.studentGroupId,
      ),
  );

/**
 * A comment while it is written. What was sent stands in the field until the school has it, also in a later run, and so
 * does what its writer left there.
 */
export function useCommentSending(sending: CommentSending) {
  const { place } = sending;
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const isOpen = useIsOpen();
  const unsent = useAppSelector((state) => findUnsent(state, place));
  /** What was typed since the last press. It corrects what that press has sent. */
  const [typed, setTyped] = useState<NewCommentData | null>(null);
  const [isSending, startSending] = useSending();
  const text = typed?.text ?? unsent?.text ?? '';

  const compose = (next: string): NewCommentData => {
    const made = createComment({ ...place, text: next });
    return { ...made, id: typed?.id ?? unsent?.id ?? made.id };
  };
  const change = (next: string) => {
    if (next) return setTyped(compose(next));
    if (unsent) dispatch(giveUpComment(unsent.id));
    setTyped(null);
  };
  const send = () =>
    startSending(async () => {
      if (!text.trim()) return;
      const comment = compose(text);
      const { text: _, ...told } = comment;
      track('Comment Created', told);
      const saving = dispatch(saveComment(comment));
      // From now on the store has it.
      setTyped(null);
      const isSaved = await saving;
      if (isSaved) {
        const { user } = getState();
        const threads = getCommentThreadsMetadataBySyllabusIdResourceSelector(place.syllabusId)(getState());
        fetchResources([threads], dispatch, user, { force: true }).catch(logError);
      }
      if (!isOpen.current) return;
      sending.onOutcome({ status: isSaved ? 'success' : 'error', tryAgain: () => void latestSend.current() });
      if (isSaved) sending.onCommentCreated?.();
    });
  const latestSend = useLatest(send);

  const [writer] = useState(() => getState().user.membershipId);
  const keep = useLatest(() => {
    if (!typed?.text.trim() || getState().user.membershipId !== writer) return;
    dispatch({ type: 'COMMENT_LEFT', comment: typed });
    setTyped(null);
  });
  useEffect(() => {
    const stops = [
      holdUnsavedWork(() => keep.current()),
      appState.onChange((now) => {
        if (now !== 'active') keep.current();
      }),
    ];
    return () => {
      for (const stop of stops) stop();
      keep.current();
    };
  }, [keep]);
  return { text, isSending: isSending || unsent?.status === 'sending', change, send };
}
