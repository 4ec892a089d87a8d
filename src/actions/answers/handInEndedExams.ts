import { syncExam } from '@/actions/exams';
import { getTick } from '@/common/getTick';
import { hasUnsentAnswers } from '@/data/selectors/activityAnswers';
import { getListedExams } from '@/data/selectors/myExams';
import { hasEnded } from '@/model/activities/lifeCycle';
import { readActivityClock } from '@/model/activities/statusClock';
import { isActivityClosedForStudent } from '@/model/activities/studentDelivery';
import type { Activity } from '@/model/records/activity';
import { getAnswerSubmissionStatus } from '@/store/answers/submissionStatuses';
import type { AppState } from '@/store/appReducer';
import type { Deferred } from '@/store/deferredActions';
import { sendAnswers } from './sendAnswers';

/** In ms: the screen of the exam comes first. */
const timeForTheScreen = 30_000;

/** By the school's count, a while ago. A count of an earlier run tells nothing: then the device's date has to do. */
function isOver(state: AppState, exam: Activity, waitMs: number): boolean {
  const fetchTick = state.activitiesFetchTimestampById[exam.id];
  const tick = getTick();
  if (isActivityClosedForStudent(exam)) return true;
  if (!fetchTick || tick === null) return hasEnded(exam);
  return readActivityClock(exam, fetchTick, tick - waitMs).hasActivityEnded;
}

const isDone = ({ deliveryStatus }: Activity) => Boolean(deliveryStatus?.finishedAt);

function hasUnsent(state: AppState, { id }: Activity): boolean {
  const final = getAnswerSubmissionStatus(state, { activityId: id, isFinalSubmission: true });
  // The school has refused them, and would again.
  if (final.forbidden || final.activityNotFound || final.mismatchedAnswers) return false;
  return hasUnsentAnswers(state, id);
}

/** Exams whose time has run out with answers that never left. Homework waits for its student. */
const getEndedExams = (state: AppState, waitMs = timeForTheScreen) =>
  getListedExams(state).filter((exam) => !isDone(exam) && hasUnsent(state, exam) && isOver(state, exam, waitMs));

/** Hands them in with their end date, until the school has them or refuses them. */
export const handInEndedExams = (): Deferred<Promise<void>> => async (dispatch, getState) => {
  if (!getState().connectionStatus.isOnline) return;
  const ids = getEndedExams(getState()).map(({ id }) => id);
  await Promise.all(ids.map((id) => dispatch(handInEnded(id))));
};

const handInEnded =
  (examId: string): Deferred<Promise<void>> =>
  async (dispatch, getState) => {
    // Only the school knows the end: to hand in before it would take the exam away from its student.
    await dispatch(syncExam(examId));
    if (getState().examSyncStatus[examId] !== 'success') return;
    const exam = getEndedExams(getState(), 0).find(({ id }) => id === examId);
    if (exam) await dispatch(sendAnswers(examId, { isFinal: true, examExpiredAt: exam.endDate }));
  };
