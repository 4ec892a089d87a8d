import { useEffect, useRef } from 'react';
import { sendAnswers } from '@/actions/answers/sendAnswers';
import { log } from '@/common/reports/log';
import { getMyActivityAnswers } from '@/data/selectors/activityAnswers';
import { useLatest } from '@/kit/useLatest';
import { hasValidTextAnswer } from '@/model/answers/isAnswered';
import { isSameAsSent } from '@/model/answers/isSameAsSent';
import { getUnsubmittedAnswers, getUnsubmittedPhotoURIs } from '@/model/answers/unsubmitted';
import type { ActivityAnswer } from '@/model/models/ActivityAnswer';
import type { Activity } from '@/model/records/activity';
import { getAnswerSubmissionStatus } from '@/store/answers/submissionStatuses';
import { useAppDispatch, useAppSelector, useGetState } from '@/store/hooks';
import { everySecond } from '@/ui/activities/everySecond';

type FailureType =
  | 'uploaderCrashed'
  | 'photoUploadFailed'
  | 'anotherUploadWasAlreadyInProgress'
  | 'aFinalUploadHasAlreadyBeenUploaded'
  | 'answersUploadFailed';

interface StudentAnswerUploaderProps {
  activity: Activity;
  syncPeriodInMinutes: number;
  /** Brings the next run forward: at once, and for what is typed after a pause. */
  alsoSyncWhenAnswersChange?: boolean;
  onUploadSucceeded?(): void;
  onUploadFailed?(failure: { failureType: FailureType; errorMessage?: unknown }): void;
}

/** In ms. */
const pauseAfterTyping = 15_000;

/** A save marks what it has sent: that is no change by the student, or the next save would follow at once. */
const isAsBefore = (answer: ActivityAnswer, before: ActivityAnswer) =>
  answer === before ||
  (answer.exerciseId === before.exerciseId &&
    answer.questionId === before.questionId &&
    isSameAsSent(answer, before, {}));

/** Sends the answers to an exam while it goes on, so that the school has them before the hand-in. Draws nothing. */
export function StudentAnswerUploader(props: StudentAnswerUploaderProps) {
  const { activity, syncPeriodInMinutes, alsoSyncWhenAnswersChange = false } = props;
  const period = syncPeriodInMinutes * 60_000;
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const latest = useLatest(props);
  const answers = useAppSelector((state) => getMyActivityAnswers(state, { activityId: activity.id }));
  const unsent = getUnsubmittedAnswers(activity, answers);
  const unsentBefore = useRef(unsent);
  // The clock of the device may be set meanwhile.
  const times = useRef({ last: performance.now(), next: performance.now() + period, isUploading: false });

  useEffect(() => {
    const changed = unsent.filter((answer) => !unsentBefore.current.some((before) => isAsBefore(answer, before)));
    unsentBefore.current = unsent;
    if (!alsoSyncWhenAnswersChange || times.current.isUploading || changed.length === 0) return;
    const delay = changed.every(hasValidTextAnswer) ? pauseAfterTyping : 0;
    times.current.next = Math.min(performance.now() + delay, times.current.last + period);
  });

  useEffect(() => {
    const { id: activityId } = latest.current.activity;
    const getStatus = (isFinalSubmission: boolean) =>
      getAnswerSubmissionStatus(getState(), { activityId, isFinalSubmission });

    async function upload(): Promise<{ failureType: FailureType; errorMessage?: unknown } | null> {
      if (getStatus(true).success) return { failureType: 'aFinalUploadHasAlreadyBeenUploaded' };
      try {
        await dispatch(sendAnswers(activityId));
      } catch (errorMessage) {
        return { failureType: 'uploaderCrashed', errorMessage };
      }
      const { success, error } = getStatus(false);
      if (!success) return { failureType: 'answersUploadFailed', errorMessage: error };
      const { photoUploads } = getState();
      const [missing] = getUnsubmittedPhotoURIs(getMyActivityAnswers(getState(), { activityId }), photoUploads);
      const photoError = missing && photoUploads[missing]?.error;
      return photoError ? { failureType: 'photoUploadFailed', errorMessage: photoError } : null;
    }

    let isGone = false;
    const stop = everySecond(() => {
      const now = performance.now();
      const state = times.current;
      if (now < state.next) return;
      state.last = now;
      state.next = now + period;
      const isBusy = state.isUploading || getStatus(false).inProgress || getStatus(true).inProgress;
      if (isBusy || unsentBefore.current.length === 0) return;
      log('StudentAnswerUploader: begins an upload');
      state.isUploading = true;
      upload().then((failure) => {
        state.isUploading = false;
        if (isGone) return;
        if (failure) latest.current.onUploadFailed?.(failure);
        else latest.current.onUploadSucceeded?.();
      });
    });
    return () => {
      isGone = true;
      stop();
    };
  }, [period, dispatch, getState, latest]);
  return null;
}
