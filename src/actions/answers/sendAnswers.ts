import { createIntervalFinder } from '@/actions/selectedInterval';
import { timeout } from '@/common/promiseUtils';
import { isOnlyDelayed, isRefusedForGood } from '@/common/RequestError';
import { takeOverUnsavedWork } from '@/common/unsavedWork';
import { fetchResources } from '@/data/resources/fetchResources';
import { getMyActivityAnswers } from '@/data/selectors/activityAnswers';
import { getMyActivity } from '@/data/selectors/myAnswer';
import { getListedExams } from '@/data/selectors/myExams';
import { getRawServerStudentActivitiesResourceSelector } from '@/data/selectors/studentActivities';
import { isExam } from '@/model/activities/kinds';
import { fitAnswers } from '@/model/answers/fitAnswers';
import type { AnswersByExerciseId } from '@/model/answers/getAnswer';
import { getUnsubmittedPhotoURIs, replaceLocalImageURIs, withoutPhotos } from '@/model/answers/unsubmitted';
import type { ActivityAnswer } from '@/model/models/ActivityAnswer';
import { getAnswerSubmissionStatus } from '@/store/answers/submissionStatuses';
import type { AppState } from '@/store/appReducer';
import type { Deferred, Dispatch, GetState } from '@/store/deferredActions';
import { sharedForEach } from '@/store/sharedInSession';
import { submitHomeworkAnswers } from './answers';
import { uploadPhoto } from './photoUpload';

type Answers = AnswersByExerciseId<ActivityAnswer>;

interface Sending {
  /** Hands the activity in; else it is a save on the way. */
  isFinal?: boolean;
  /** The end of an exam whose time ran out. */
  examExpiredAt?: Date | null;
  /** What is sent. Unless told, all that the student gave, as the activity wants it now. */
  choose?(state: AppState): Answers;
}

/** What kept the answers back. Null once they were sent: then the submission's status tells the outcome. */
export type Hindrance = { photoURI: string; photoError: unknown } | null;

/**
 * The one road by which the answers to an activity leave the device: their photos first. One at a time for each
 * activity; whoever comes second joins, but for a hand-in, which follows a save.
 */
export const sendAnswers =
  (activityId: string, sending: Sending = {}): Deferred<Promise<Hindrance>> =>
  (dispatch) => {
    const handingIn = dispatch(handIn.underWay(activityId));
    if (handingIn) return handingIn;
    if (!sending.isFinal) return dispatch(save(activityId, sending));
    takeOverUnsavedWork(activityId);
    return dispatch(handIn(activityId, sending));
  };

const save = sharedForEach((activityId: string, sending: Sending) => send(activityId, sending));

const handIn = sharedForEach(
  (activityId: string, sending: Sending): Deferred<Promise<Hindrance>> =>
    async (dispatch, getState) => {
      await dispatch(save.underWay(activityId));
      const hindrance = await dispatch(send(activityId, sending));
      const activity = getActivity(getState(), activityId);
      const status = getAnswerSubmissionStatus(getState(), { activityId, isFinalSubmission: true });
      // Asked for in time, and arrived after it.
      const isLate = status.deadlineExceeded && !sending.examExpiredAt && activity && isExam(activity);
      if (hindrance || !isLate) return hindrance;
      return dispatch(send(activityId, { ...sending, examExpiredAt: activity.endDate }));
    },
);

const send =
  (activityId: string, { isFinal = false, examExpiredAt, choose }: Sending): Deferred<Promise<Hindrance>> =>
  async (dispatch, getState) => {
    const getAnswers = () => (choose ?? chooseOwn(activityId))(getState());
    const upload = () => uploadMissingPhotos(getAnswers, dispatch, getState);
    const missing = examExpiredAt ? await insist(upload) : await upload();
    // At the end of an exam only the line and a busy school are waited for: one photo must not cost all other answers.
    const isInTheWay = (error: unknown) => isFinal && (!examExpiredAt || isOnlyDelayed(error));
    const hindrance = missing.find(({ error }) => isInTheWay(error));
    if (hindrance) return { photoURI: hindrance.uri, photoError: hindrance.error };

    const getSent = () => {
      const answers = getAnswers();
      const { photoUploads } = getState();
      return replaceLocalImageURIs(
        withoutPhotos(answers, getUnsubmittedPhotoURIs(answers, photoUploads)),
        photoUploads,
      );
    };
    // What the app repeats is not all that the student holds: that may fit.
    const refit = async () => (!choose && (await refreshActivity(activityId, dispatch, getState)) ? getSent() : null);
    await dispatch(submitHomeworkAnswers(activityId, getSent(), { examExpiredAt, forceIsFinal: isFinal, refit }));
    return null;
  };

/** Exams are also sent before the subjects are known, and while another year is selected. */
const getActivity = (state: AppState, activityId: string) =>
  getMyActivity(state, activityId) ?? getListedExams(state).find(({ id }) => id === activityId);

/** What counts is the device, whatever the date, until the school has it. */
const chooseOwn = (activityId: string) => (state: AppState) => {
  const answers = getMyActivityAnswers(state, { activityId });
  const activity = getActivity(state, activityId);
  return activity ? fitAnswers(answers, activity, state.user.membershipId) : answers;
};

/** Sends each once, waits for those under way, and gives those that did not arrive. */
async function uploadMissingPhotos(getAnswers: () => Answers, dispatch: Dispatch, getState: GetState) {
  const getMissing = () => getUnsubmittedPhotoURIs(getAnswers(), getState().photoUploads);
  await Promise.all(getMissing().map((uri) => dispatch(uploadPhoto(getState().user.token, uri))));
  return getMissing().map((uri) => ({ uri, error: getState().photoUploads[uri]?.error }));
}

/** For photos that can't come later: a school that stumbles over one is asked three times. */
async function insist(upload: () => ReturnType<typeof uploadMissingPhotos>) {
  const hasStumbled = ({ error }: { error: unknown }) => !isOnlyDelayed(error) && !isRefusedForGood(error);
  let missing = await upload();
  for (let again = 0; again < 2 && missing.some(hasStumbled); again += 1) {
    await timeout(5000);
    missing = await upload();
  }
  return missing;
}

/** Fetches the list that holds the activity, and tells whether it came. */
async function refreshActivity(activityId: string, dispatch: Dispatch, getState: GetState): Promise<boolean> {
  const getList = getRawServerStudentActivitiesResourceSelector(createIntervalFinder(getState())(activityId));
  await fetchResources([getList(getState())], dispatch, getState().user, { force: true });
  const { status, lastFetchError, lastUpdated } = getList(getState());
  return status === 'success' && !lastFetchError && Boolean(lastUpdated);
}
