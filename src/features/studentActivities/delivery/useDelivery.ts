import { useEffect, useEffectEvent, useState } from 'react';
import { deliverActivity } from '@/actions/answers/deliverActivity';
import type { Outcome } from '@/actions/answers/sendAnswers';
import { answerSubmissionStatusReset } from '@/actions/answers/submitHomeworkAnswers';
import { getMyActivityAnswers } from '@/data/selectors/activityAnswers';
import { useIsOpen } from '@/kit/useIsOpen';
import { useSending } from '@/kit/useSending';
import { getUnsubmittedPhotoURIs } from '@/model/answers/unsubmitted';
import { getAnswerSubmissionStatus } from '@/store/answers/submissionStatuses';
import { useAppDispatch, useAppSelector, useGetState } from '@/store/hooks';
import { getRouteAfter } from './deliveryOutcome';

interface Delivery {
  activityId: string;
  examExpiredAt?: Date | null;
  onOutcome(outcome: Outcome): void;
}

/** Hands in as the screen opens, if online, and at each call of `deliver`. During a hand-in the outcome is null. */
export function useDelivery({ activityId, examExpiredAt, onOutcome }: Delivery) {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const [outcome, setOutcome] = useState<Outcome | null>(() =>
    getState().connectionStatus.isOnline ? null : { kind: 'no line', error: null },
  );
  const [pendingPhotos, setPendingPhotos] = useState<string[]>([]);
  const [, send] = useSending();
  const isOpen = useIsOpen();
  const getMissingPhotos = () =>
    getUnsubmittedPhotoURIs(getMyActivityAnswers(getState(), { activityId }), getState().photoUploads);

  const deliver = (isAgain = false) =>
    send(async (navigator) => {
      setPendingPhotos(getMissingPhotos());
      setOutcome(null);
      const how = { hasExpired: Boolean(examExpiredAt), isAgain, isWatched: () => isOpen.current };
      const next = await dispatch(deliverActivity(activityId, how));
      if (!next) return;
      onOutcome(next);
      setOutcome(next);
      const route = getRouteAfter(next, activityId);
      if (route) navigator.replace(route);
    });

  const open = useEffectEvent(() => {
    dispatch(answerSubmissionStatusReset({ activityId, isFinalSubmission: true }));
    if (!outcome) void deliver();
  });
  useEffect(() => open(), []);
  useEffect(
    () => () => void dispatch(answerSubmissionStatusReset({ activityId, isFinalSubmission: true })),
    [activityId, dispatch],
  );

  // After the end of an exam, or a lost reply, the app hands in by itself: this page then shows the success.
  const isHandedIn = useAppSelector(
    (state) => getAnswerSubmissionStatus(state, { activityId, isFinalSubmission: true }).success,
  );
  const follow = useEffectEvent(() => {
    if (outcome) setOutcome({ kind: 'delivered', isFinal: true, photosLeftOut: getMissingPhotos() });
  });
  useEffect(() => {
    if (isHandedIn) follow();
  }, [isHandedIn]);
  return { outcome, pendingPhotos, deliver: () => void deliver(true) };
}
