import { useState } from 'react';
import { type CommentStatus, giveUpComment, saveComment } from '@/actions/comments';
import { getSaved } from '@/actions/writes/stepsInStore';
import { logError } from '@/common/reports/log';
import { track } from '@/common/reports/track';
import { fetchResources } from '@/data/resources/fetchResources';
import { getCommentThreadsMetadataBySyllabusIdResourceSelector } from '@/data/selectors/commentThreads';
import { useOpenForm } from '@/kit/forms/useOpenForm';
import { useIsOpen } from '@/kit/useIsOpen';
import { useLatest } from '@/kit/useLatest';
import { useSending } from '@/kit/useSending';
import {
  checkCommentThreadMatchesStudentGroupAndResource,
  createComment,
  type NewCommentData,
} from '@/model/comments/commentThreadUtils';
import type { AppState } from '@/store/appReducer';
import { useAppDispatch, useAppSelector, useGetState } from '@/store/hooks';
import { triggerNotification } from '@/store/notifications/notification';
import { outcomeTexts } from './FeedbackNotification';

export interface CommentOutcome {
  status: CommentStatus;
  /** The comment that still stands in the field. */
  unsentId?: string;
  /** Sends what stands in the field when this is called: the text may have changed since the failure. */
  tryAgain(): void;
}

export interface CommentSending {
  place: Omit<NewCommentData, 'id' | 'text'>;
  onOutcome(outcome: CommentOutcome | null): void;
  onCommentCreated?(): void;
}

/** Finds the comment that waits in the field of this place. */
const findUnsent = ({ unsentComments }: AppState, place: CommentSending['place']) =>
  Object.values(unsentComments).find((comment) =>
    checkCommentThreadMatchesStudentGroupAndResource(
      comment,
      place.commentThreadsResourceId,
      place.studentGroupTagIds,
      place.studentGroupId,
    ),
  );

/** Whether the comment is being sent, maybe since an earlier visit. */
const isPressed = (state: AppState, { id, commentThreadsResourceId }: NewCommentData) =>
  getSaved(() => state, 'comments', commentThreadsResourceId).presses.some(
    ({ status, steps }) => status === 'pressed' && steps.some((step) => step.id === id),
  );

/**
 * The text in a field for comments, and how to change and send it. The field keeps the text until the school has it,
 * also if the app is closed before: a text that was sent as well as an unfinished one.
 */
export function useCommentSending(sending: CommentSending) {
  const { place } = sending;
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const isOpen = useIsOpen();
  const unsent = useAppSelector((state) => findUnsent(state, place));
  const isUnderWay = useAppSelector((state) => unsent !== undefined && isPressed(state, unsent));
  /**
   * What was typed since the last press of the button, or null. As long as the thread does not show the comment of that
   * press, the next press changes that comment. Later it sends a new one.
   */
  const [typed, setTyped] = useState<string | null>(null);
  const [isSending, startSending] = useSending();
  const text = typed ?? unsent?.text ?? '';

  const compose = (): NewCommentData => {
    const made = createComment({ ...place, text });
    // A closing form may store its text twice before it is drawn again. With two ids, that would be two comments.
    return { ...made, id: findUnsent(getState(), place)?.id ?? made.id };
  };
  const change = (next: string) => {
    if (next) return setTyped(next === unsent?.text ? null : next);
    if (unsent) void dispatch(giveUpComment(unsent));
    setTyped(null);
  };
  const form = useOpenForm(() => {
    if (!typed?.trim()) return;
    dispatch({ type: 'COMMENT_KEPT', comment: compose() });
    setTyped(null);
  }, typed !== null);
  const send = () =>
    startSending(async () => {
      if (!text.trim()) return;
      const comment = compose();
      const { text: _, ...told } = comment;
      track('Comment Created', told);
      const saving = dispatch(saveComment(comment));
      // From now on the store has the text.
      setTyped(null);
      const status = await saving;
      if (status === 'success') {
        const { user } = getState();
        const threads = getCommentThreadsMetadataBySyllabusIdResourceSelector(place.syllabusId)(getState());
        fetchResources([threads], dispatch, user, { force: true }).catch(logError);
      }
      if (!isOpen.current) {
        const hasFailed = status !== 'success' && form.isUnfinished();
        if (hasFailed) dispatch(triggerNotification(outcomeTexts.creation[status], 'error'));
        return;
      }
      const unsentId = findUnsent(getState(), place)?.id;
      sending.onOutcome({ status, unsentId, tryAgain: () => void latestSend.current() });
      if (status === 'success') sending.onCommentCreated?.();
    });
  const latestSend = useLatest(send);

  return { text, isSending: isSending || isUnderWay, change, send };
}
