import { useEffect, useEffectEvent, useState } from 'react';
import { answerSubmissionStatusReset } from '@/actions/answers/answers';
import { sendAnswers } from '@/actions/answers/sendAnswers';
import { isTransientNetworkError } from '@/common/utils';
import { getMyActivityAnswers } from '@/data/selectors/activityAnswers';
import { useSending } from '@/kit/useSending';
import { getUnsubmittedPhotoURIs } from '@/model/answers/unsubmitted';
import { getAnswerSubmissionStatus } from '@/store/answers/submissionStatuses';
import { useAppDispatch, useAppSelector, useGetState } from '@/store/hooks';
import { type DeliveryOutcome, readOutcome } from './deliveryOutcome';

interface ActivityHandIn {
  activityId: string;
  examExpiredAt?: Date | null;
  onOutcome(outcome: DeliveryOutcome, error: unknown, isPhotoError: boolean): void;
}

/** Hands in as the screen opens, and whenever it is asked to. */
export function useActivityHandIn({ activityId, examExpiredAt, onOutcome }: ActivityHandIn) {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const [outcome, setOutcome] = useState<DeliveryOutcome | 'sending'>(() =>
    getState().connectionStatus.isOnline ? 'sending' : 'connectionProblem',
  );
  const [pendingPhotos, setPendingPhotos] = useState<string[]>([]);
  /** Keeps the answers back. */
  const [unsentPhoto, setUnsentPhoto] = useState<string>();
  const [, send] = useSending();
  // The app goes on by itself after the end of an exam, and after a lost reply.
  const isHandedIn = useAppSelector(
    (state) => getAnswerSubmissionStatus(state, { activityId, isFinalSubmission: true }).success,
  );

  const handIn = () =>
    send(async (navigator) => {
      setPendingPhotos(
        getUnsubmittedPhotoURIs(getMyActivityAnswers(getState(), { activityId }), getState().photoUploads),
      );
      setOutcome('sending');
      const hindrance = await dispatch(sendAnswers(activityId, { isFinal: true, examExpiredAt }));
      const state = getState();
      const final = getAnswerSubmissionStatus(state, { activityId, isFinalSubmission: true });
      const isElsewhere = final.conflict || state.examSyncStatus[activityId] === 'device-conflict';
      const error = hindrance ? hindrance.photoError : final.error;
      const isBrokenLine = !state.connectionStatus.isOnline || isTransientNetworkError(error);
      const next = hindrance
        ? isBrokenLine
          ? 'connectionProblem'
          : 'unexpectedError'
        : readOutcome(final, isBrokenLine);
      setUnsentPhoto(hindrance?.photoURI);
      onOutcome(next, error, hindrance !== null);
      setOutcome(next);
      if (isElsewhere && !final.success) {
        navigator.replace({ screen: 'ExamOpenInAnotherDevice', props: { examId: activityId } });
      }
    });

  const open = useEffectEvent(() => {
    dispatch(answerSubmissionStatusReset({ activityId, isFinalSubmission: true }));
    if (outcome === 'sending') void handIn();
  });
  useEffect(() => open(), []);
  useEffect(
    () => () => void dispatch(answerSubmissionStatusReset({ activityId, isFinalSubmission: true })),
    [activityId, dispatch],
  );
  return {
    outcome: isHandedIn && outcome !== 'sending' ? ('homeworkDelivered' as const) : outcome,
    pendingPhotos,
    unsentPhoto,
    handIn: () => void handIn(),
  };
}
