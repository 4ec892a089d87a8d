import { useEffect, useEffectEvent, useState } from 'react';
import { type Outcome, sendAnswers } from '@/actions/answers/sendAnswers';
import { answerSubmissionStatusReset } from '@/actions/answers/submitHomeworkAnswers';
import { getMyActivityAnswers } from '@/data/selectors/activityAnswers';
import { useSending } from '@/kit/useSending';
import { getUnsubmittedPhotoURIs } from '@/model/answers/unsubmitted';
import { getAnswerSubmissionStatus } from '@/store/answers/submissionStatuses';
import { useAppDispatch, useAppSelector, useGetState } from '@/store/hooks';

interface ActivityHandIn {
  activityId: string;
  examExpiredAt?: Date | null;
  onOutcome(outcome: Outcome): void;
}

const delivered: Outcome = { kind: 'delivered', isFinal: true, photosLeftOut: [] };

/** Hands in as the screen opens, and whenever it is asked to. The outcome is null while the answers are sent. */
export function useActivityHandIn({ activityId, examExpiredAt, onOutcome }: ActivityHandIn) {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const [outcome, setOutcome] = useState<Outcome | null>(() =>
    getState().connectionStatus.isOnline ? null : { kind: 'no line', error: null },
  );
  const [pendingPhotos, setPendingPhotos] = useState<string[]>([]);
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
      setOutcome(null);
      const next = await dispatch(sendAnswers(activityId, { isFinal: true, examExpiredAt }));
      if (!next) return;
      onOutcome(next);
      setOutcome(next);
      if (next.kind === 'refused' && next.reason === 'elsewhere') {
        navigator.replace({ screen: 'ExamOpenInAnotherDevice', props: { examId: activityId } });
      }
    });

  const open = useEffectEvent(() => {
    dispatch(answerSubmissionStatusReset({ activityId, isFinalSubmission: true }));
    if (!outcome) void handIn();
  });
  useEffect(() => open(), []);
  useEffect(
    () => () => void dispatch(answerSubmissionStatusReset({ activityId, isFinalSubmission: true })),
    [activityId, dispatch],
  );
  return {
    outcome: isHandedIn && outcome && outcome.kind !== 'delivered' ? delivered : outcome,
    pendingPhotos,
    handIn: () => void handIn(),
  };
}
