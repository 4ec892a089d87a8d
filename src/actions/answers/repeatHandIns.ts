import { groupBy } from 'es-toolkit';
import { forgetIfOver, writeInOrder } from '@/actions/writes/writeInOrder';
import { getMyActivityAnswers, getWaitingAnswers } from '@/data/selectors/activityAnswers';
import { getExamIds } from '@/data/selectors/myExams';
import { getSelectedYearResource } from '@/data/selectors/studentActivities';
import { getUploadedURIs } from '@/model/answers/unsubmitted';
import type { ActivityAnswer } from '@/model/models/ActivityAnswer';
import type { AppState } from '@/store/appReducer';
import type { Deferred } from '@/store/deferredActions';
import { isQuiet } from '@/store/writes/writes';
import { loadActivityAnswers } from './loadActivityAnswers';
import { areHandedIn, finish } from './sendAndFinish';
import { getSending, sendAnswers } from './sendAnswers';

/** The answers that the school has accepted, but that an older request may still undo if it arrives late. */
const getOpen = (state: AppState, activityId: string) =>
  Object.values(getMyActivityAnswers(state, { activityId }))
    .flat()
    .filter(({ isFinal, needsSync, trace }) => needsSync && (isFinal || trace?.sent === 'accepted'));

/**
 * The answers of a hand-in without a reply, if none has changed since. Exams are left out: their answers are also sent
 * while they run, and only the student or the end of the exam hands them in.
 */
function getUnconfirmed(state: AppState, activityId: string): ActivityAnswer[] {
  const waiting = getWaitingAnswers(state, activityId);
  const isUnconfirmed = !getExamIds(state).has(activityId) && waiting.every(({ trace }) => trace?.sent === 'maybe');
  return isUnconfirmed ? waiting : [];
}

/** Sends accepted answers again that a late request has undone: once the activity is closed, nothing else would. */
export const repeatHandIns = (): Deferred<Promise<void>> => async (dispatch, getState) => {
  const { writes } = getState();
  const isOpen = (id: string) => [getOpen, getUnconfirmed].some((get) => get(getState(), id).length > 0);
  const ids = Object.keys(writes).filter((id) => isQuiet(writes[id]) && isOpen(id));
  if (ids.length === 0) return;
  const found = await dispatch(loadActivityAnswers(ids));
  // As long as the list of the year's activities lacks parts, an activity that wasn't found has to wait: a later part
  // may bring it, with answers from another device.
  const { awaitedAnswers } = getState();
  const isWhole = Boolean(getSelectedYearResource(getState())?.data);
  const known = ids.filter((id) => isWhole || !(id in awaitedAnswers));
  await Promise.all(known.map((id) => dispatch(repeatOne(id, found))));
};

const repeatOne =
  (activityId: string, found: ActivityAnswer[]): Deferred<Promise<void>> =>
  async (dispatch, getState) => {
    if (dispatch(getSending(activityId))) return;
    await dispatch(completeHandIn(activityId, found));
    const undone = getOpen(getState(), activityId);
    if (undone.length === 0) {
      dispatch(forgetIfOver(activityId));
      return;
    }
    // The other answers are sent as the school has them: what was changed since waits for its own hand-in.
    const isUndone = (answer: ActivityAnswer) =>
      undone.some(({ exerciseId, questionId }) => answer.exerciseId === exerciseId && answer.questionId === questionId);
    const others = found.filter((answer) => answer.activityId === activityId && !isUndone(answer));
    const answers = groupBy([...others, ...undone], ({ exerciseId }) => exerciseId);
    await dispatch(sendAnswers(activityId, { choose: () => answers }));
  };

/** Finishes a hand-in whose answers arrived without a reply: its student thinks that it failed, and may have left. */
const completeHandIn =
  (activityId: string, found: ActivityAnswer[]): Deferred<Promise<void>> =>
  async (dispatch, getState) => {
    const { photoUploads, user } = getState();
    const uploadedURIs = getUploadedURIs(photoUploads);
    const answers = getUnconfirmed(getState(), activityId);
    if (answers.length === 0 || !areHandedIn(answers, found, uploadedURIs)) return;
    const isForGood = await dispatch(writeInOrder(activityId, () => dispatch(finish(activityId, false))));
    dispatch({
      type: 'ANSWERS_SUBMIT_SUCCESS',
      activityId,
      isFinalSubmission: true,
      isForGood,
      memberId: user.membershipId,
      submittedAnswersByExerciseId: groupBy(answers, ({ exerciseId }) => exerciseId),
      uploadedURIs,
    });
  };
