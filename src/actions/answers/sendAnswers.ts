import { mapValues } from 'es-toolkit';
import { createIntervalFinder } from '@/actions/selectedInterval';
import { isOnlyDelayed, isRefusedForGood } from '@/common/RequestError';
import { takeOverUnsavedWork } from '@/common/unsavedWork';
import { fetchResources } from '@/data/resources/fetchResources';
import { BoxedResourceException } from '@/data/resources/state/BoxedResourceException';
import { getMyActivityAnswers, hasSeenExercise, hasUnsentAnswers } from '@/data/selectors/activityAnswers';
import { getMyActivity } from '@/data/selectors/myAnswer';
import { getExamIds, getListedActivities } from '@/data/selectors/myExams';
import { getRawServerStudentActivitiesResourceSelector } from '@/data/selectors/studentActivities';
import { isAssignment } from '@/model/activities/kinds';
import { fitAnswers } from '@/model/answers/fitAnswers';
import type { AnswersByExerciseId } from '@/model/answers/getAnswer';
import { isUnfinished } from '@/model/answers/givenAnswers';
import {
  getUnsubmittedPhotoURIs,
  withoutPhotos as leavePhotosOut,
  replaceLocalImageURIs,
} from '@/model/answers/unsubmitted';
import type { ActivityAnswer } from '@/model/models/ActivityAnswer';
import type { AppState } from '@/store/appReducer';
import { type Deferred, isSessionOpen } from '@/store/deferredActions';
import { sharedForEach } from '@/store/sharedInSession';
import { loadActivityAnswers } from './loadActivityAnswers';
import { uploadPhoto } from './photoUpload';
import { type Failure, isLineBroken, submitHomeworkAnswers } from './submitHomeworkAnswers';

type Answers = AnswersByExerciseId<ActivityAnswer>;

interface Sending {
  /** Hands the activity in; else it is a save on the way. */
  isFinal?: boolean;
  /** Its student asks for it once more: then a look at the school that breaks off keeps nobody back. */
  isAgain?: boolean;
  /** The end of an exam whose time ran out. */
  examExpiredAt?: Date | null;
  /** At that end: the school could not take its photos for long. Else they are waited for, but for those that it refuses. */
  withoutPhotos?: boolean;
  /** What is sent. Unless told, all that the student gave, as the activity wants it now. */
  choose?(state: AppState): Answers;
}

/** What became of answers that were sent. */
export type Outcome =
  | { kind: 'delivered'; isFinal: boolean; photosLeftOut: string[] }
  /** It keeps a hand-in back. */
  | { kind: 'photo'; uri: string; error: unknown }
  /** The teacher has added some since the student has last seen the activity. */
  | { kind: 'new questions' }
  /** The exam has not ended: nothing was handed in. */
  | { kind: 'goes on' }
  | Failure;

/**
 * The one road by which the answers to an activity leave the device: their photos first. One at a time for each
 * activity. Whoever comes second waits, and then sends what the first did not. Gives nothing once the session is over.
 */
export const sendAnswers =
  (activityId: string, sending: Sending = {}): Deferred<Promise<Outcome | undefined>> =>
  async (dispatch, getState) => {
    if (sending.isFinal) await takeOverUnsavedWork(activityId);
    while (isSessionOpen(dispatch)) {
      const underWay = dispatch(send.underWay(activityId));
      if (!underWay) return dispatch(send(activityId, sending));
      // What was chosen before would follow a newer text.
      if (sending.choose) return underWay;
      const earlier = await underWay.catch(() => null);
      const isEnough = earlier?.kind === 'delivered' && (earlier.isFinal || !sending.isFinal);
      if (isEnough && !hasUnsentAnswers(getState(), activityId)) return earlier;
    }
    return undefined;
  };

/** Nothing while no answers to the activity are on their way. */
export const getSending = (activityId: string) => send.underWay(activityId);

const send = sharedForEach(
  (
    activityId: string,
    { isFinal = false, isAgain = false, examExpiredAt, withoutPhotos = false, choose }: Sending,
  ): Deferred<Promise<Outcome>> =>
    async (dispatch, getState) => {
      const getAnswers = () => (choose ?? chooseOwn(activityId))(getState());
      const getMissing = () => getUnsubmittedPhotoURIs(getAnswers(), getState().photoUploads);
      /** Only the end of an exam and saves fill in blanks: whoever hands in has to see all questions first. */
      const hasNew = () => {
        const activity = getActivity(getState(), activityId);
        if (!isFinal || examExpiredAt || !activity || isAssignment(activity)) return false;
        return !activity.exerciseIds.every((id) => hasSeenExercise(getState(), activityId, id));
      };
      /** Another device may have written since, also while this one stayed open. An exam is open on one device alone. */
      const mustLook = isFinal && !choose && !getExamIds(getState()).has(activityId);
      const hasLooked = !(activityId in getState().awaitedAnswers);
      /**
       * A device that has never seen what the school holds leaves out what was not given here: an exercise without entries
       * stays as the school has it. Should the school want them all, `refit` first brings what it holds.
       */
      const mayBeOlder = () => mustLook && !hasLooked && activityId in getState().awaitedAnswers;
      let photosLeftOut: string[] = [];
      const getSent = () => {
        photosLeftOut = getMissing();
        const sent = replaceLocalImageURIs(leavePhotosOut(getAnswers(), photosLeftOut), getState().photoUploads);
        return mayBeOlder() ? mapValues(sent, (answers) => answers.filter(isUnfinished)) : sent;
      };
      // What the app repeats is not all that the student holds: that may fit.
      const refit = async () =>
        !choose && (await dispatch(refreshActivity(activityId))) && !hasNew() ? getSent() : null;
      const submit = (forceIsFinal: boolean) =>
        dispatch(submitHomeworkAnswers(activityId, getSent(), { examExpiredAt, forceIsFinal, refit }));

      const isEnd = isFinal && Boolean(examExpiredAt);
      if (isEnd && getMissing().length > 0) {
        // One photo must not keep all other answers of an exam.
        const failure = await submit(false);
        if (failure && failure.kind !== 'refused') return failure;
      }
      const upload = (uri: string) => dispatch(uploadPhoto(getState().user.token, uri));
      const [unseen] = await Promise.all([mustLook && dispatch(look(activityId)), ...getMissing().map(upload)]);
      if (unseen && !isAgain) return unseen;
      const errors = getMissing().map((uri) => ({ uri, error: getState().photoUploads[uri]?.error }));
      const isInTheWay = (error: unknown) => isFinal && (!isEnd || !(withoutPhotos || isRefusedForGood(error)));
      const inTheWay = errors.filter(({ error }) => isInTheWay(error));
      // What may yet arrive comes first: for the others alone nobody waits long.
      const photo = inTheWay.find(({ error }) => isOnlyDelayed(error)) ?? inTheWay[0];
      if (photo && !isEnd && isLineBroken(getState(), photo.error)) return { kind: 'no line', error: photo.error };
      if (photo) return { kind: 'photo', ...photo };
      if (hasNew()) return { kind: 'new questions' };
      const failure = await submit(isFinal);
      if (failure && hasNew()) return { kind: 'new questions' };
      return failure ?? { kind: 'delivered', isFinal, photosLeftOut };
    },
);

/**
 * Brings what other devices have written, or the hand-in would go over it: without a line it waits for the next press.
 * A school that stumbles over its list twice keeps nobody back.
 */
const look =
  (activityId: string, isFirst = true): Deferred<Promise<Failure | null>> =>
  async (dispatch, getState) => {
    try {
      await dispatch(loadActivityAnswers([activityId]));
      return null;
    } catch (thrown) {
      const error = thrown instanceof BoxedResourceException ? thrown.error : thrown;
      if (isOnlyDelayed(error)) return { kind: isLineBroken(getState(), error) ? 'no line' : 'failed', error };
      return isFirst ? dispatch(look(activityId, false)) : null;
    }
  };

/** Answers are also sent before the subjects are known, and while another year is selected. */
const getActivity = (state: AppState, activityId: string) =>
  getMyActivity(state, activityId) ?? getListedActivities(state).find(({ id }) => id === activityId);

/** What counts is the device, whatever the date, until the school has it. */
const chooseOwn = (activityId: string) => (state: AppState) => {
  const answers = getMyActivityAnswers(state, { activityId });
  const activity = getActivity(state, activityId);
  return activity ? fitAnswers(answers, activity, state.user.membershipId) : answers;
};

/** Fetches the list that holds the activity, and tells whether it came. */
const refreshActivity =
  (activityId: string): Deferred<Promise<boolean>> =>
  async (dispatch, getState) => {
    const getList = getRawServerStudentActivitiesResourceSelector(createIntervalFinder(getState())(activityId));
    await fetchResources([getList(getState())], dispatch, getState().user, { force: true });
    const { status, lastFetchError, lastUpdated } = getList(getState());
    return status === 'success' && !lastFetchError && Boolean(lastUpdated);
  };
