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
  /** Sends what stands in the field by then. */
  tryAgain(): void;
}

export interface CommentSending {
  place: Omit<NewCommentData, 'id' | 'text'>;
  onOutcome(outcome: CommentOutcome | null): void;
  onCommentCreated?(): void;
}

/** What waits in the field. */
const findUnsent = ({ unsentComments }: AppState, place: CommentSending['place']) =>
  Object.values(unsentComments).find((comment) =>
    checkCommentThreadMatchesStudentGroupAndResource(
      comment,
      place.commentThreadsResourceId,
      place.studentGroupTagIds,
      place.studentGroupId,
    ),
  );

/** Maybe on an earlier visit. */
const isPressed = (state: AppState, { id, commentThreadsResourceId }: NewCommentData) =>
  getSaved(() => state, 'comments', commentThreadsResourceId).presses.some(
    ({ status, steps }) => status === 'pressed' && steps.some((step) => step.id === id),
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
  const isUnderWay = useAppSelector((state) => unsent !== undefined && isPressed(state, unsent));
  /** Since the last press. It corrects what that has sent, until the thread shows it. */
  const [typed, setTyped] = useState<string | null>(null);
  const [isSending, startSending] = useSending();
  const text = typed ?? unsent?.text ?? '';

  const compose = (): NewCommentData => {
    const made = createComment({ ...place, text });
    // Whoever leaves may be asked twice for it, before anything is drawn anew.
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
      // From now on the store has it.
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
