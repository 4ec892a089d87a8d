import { pick } from 'es-toolkit';
import type { AppAction } from './actionTable';
import { activitySlices } from './activities/activitySlices';
import { answerSlices } from './answers/answerSlices';
import { chapterSlices } from './chapters/chapterSlices';
import { collectionSlices } from './collections/collectionSlices';
import { commentSlices } from './comments/commentSlices';
import { examSyncStatus } from './exams/examSyncStatus';
import { exerciseSlices } from './exercises/exerciseSlices';
import { features } from './features/features';
import { feedbackSlices } from './feedback/feedbackSlices';
import { openForms } from './forms/openForms';
import { googleAuth } from './googleAuth/googleAuth';
import { helpedMes } from './helpedMes/helpedMes';
import { highlightSlices } from './highlights/highlightSlices';
import { extraContentSlices } from './materials/extraContentSlices';
import { memberSlices } from './members/memberSlices';
import { notification } from './notifications/notification';
import { byInterval } from './payloads';
import { performanceSlices } from './performance/performanceSlices';
import { photoSlices } from './photos/photoSlices';
import { ratingSlices } from './ratings/ratingSlices';
import { resourceSlices } from './resourceSlices';
import { sessionSlices } from './session/sessionSlices';
import { openSignups } from './signup/openSignups';
import { signup } from './signup/signupSlice';
import { studentGroupFilter } from './studentGroups/studentGroupFilter';
import { studyGuideSlices } from './studyGuide/studyGuideSlices';
import { subjects } from './subjects/subjects';
import { syllabusSlices } from './syllabi/syllabusSlices';
import { tagSlices } from './tags/tagSlices';
import { giveBack, type SetAside, setAside } from './unsent/setAside';
import { userSlices } from './user/userSlices';
import { writes } from './writes/writes';

const slices = {
  ...activitySlices,
  ...answerSlices,
  ...chapterSlices,
  ...collectionSlices,
  ...commentSlices,
  ...exerciseSlices,
  ...extraContentSlices,
  ...feedbackSlices,
  ...highlightSlices,
  ...memberSlices,
  ...performanceSlices,
  ...photoSlices,
  ...ratingSlices,
  ...resourceSlices,
  ...sessionSlices,
  ...studyGuideSlices,
  ...syllabusSlices,
  ...tagSlices,
  ...userSlices,
  examSyncStatus,
  features,
  googleAuth,
  helpedMes,
  notification,
  openForms,
  openSignups,
  /** Changes only when the signed-in member does: see `cleanUp` and `giveBack`. */
  setAside: (state: SetAside = {}): SetAside => state,
  signup,
  studentGroupFilter,
  subjects,
  writes,
};

export type SliceName = keyof typeof slices;
export type RootState = { [Name in SliceName]: ReturnType<(typeof slices)[Name]> };

type Reducers = { [Name in SliceName]: (state: RootState[Name] | undefined, action: AppAction) => RootState[Name] };
const reducers: Reducers = slices;
export const sliceNames = Object.keys(slices) as SliceName[];

const always = ['activeSessionId', 'localActivityAnswers', 'openSignups', 'setAside'] as const;

/** For each kind of clean-up the slices that outlive it; all others begin anew. */
const keptBy: Partial<Record<AppAction['type'], readonly SliceName[]>> = {
  LOGOUT_SUCCESS: always,
  SWITCH_MEMBERSHIP_SUCCESS: [...always, 'authentication', 'features', 'onboardingStatusResource', 'user'],
  APP_STATE_CLEANUP_REQUESTED_BY_SIGNUP: [...always, 'authentication', 'user'],
  APP_STATE_CLEANUP_REQUESTED_BY_PROFILE_EDIT: [...always, 'authentication', 'onboardingStatusResource', 'user'],
};

export function rootReducer(state: Partial<RootState> = {}, action: AppAction): RootState {
  const before = cleanUp(state, action);
  const isForeign = isFetchForSomeoneElse(state, action);
  const isOutdated = isOutdatedList(state, action);
  const next: Partial<RootState> = {};
  let changed = false;

  const reduce = <Name extends SliceName>(name: Name) => {
    const isHidden = isOutdated || (isForeign && name !== 'onboardingStatusResource');
    const seen = isHidden ? nothing : action;
    next[name] = reducers[name](before[name], seen);
    changed ||= next[name] !== state[name];
  };
  sliceNames.forEach(reduce);
  return changed ? giveBack(next as RootState) : (state as RootState);
}

function cleanUp(state: Partial<RootState>, action: AppAction): Partial<RootState> {
  const kept = isLoginOfSomeoneElse(state, action) ? always : keptBy[action.type];
  const owner = state.user?.membershipId;
  // The use of an invitation code changes the signed-in member, and the clean-up comes later. The earlier member's work
  // is set aside now.
  const hasLeft = kept || (owner && owner !== reducers.user(state.user, action).membershipId);
  const left = hasLeft && owner ? setAside(state, owner) : state;
  return kept ? pick(left, [...kept]) : left;
}

const isLoginOfSomeoneElse = ({ user }: Partial<RootState>, action: AppAction) =>
  action.type === 'LOGIN_SUCCESS' && Boolean(user?.membershipId) && user?.membershipId !== action.data.membershipId;

/**
 * Whether a fetch ran for another person. Its data would mix two people's, so only `onboardingStatusResource` hears of
 * its end: that slice outlives a change of member, and may still wait for it.
 */
const isFetchForSomeoneElse = ({ user }: Partial<RootState>, action: AppAction) =>
  'fetchId' in action && Boolean(action.user?.membershipId) && action.user?.membershipId !== user?.membershipId;

/**
 * Whether something was handed in, an exam was started or a newer list was asked for since this list was. Its answers
 * are as old as its activities, and would come back above newer words.
 */
const isOutdatedList = ({ studentActivitiesResource: lists }: Partial<RootState>, action: AppAction) =>
  action.type === 'STUDENTACTIVITIESRESOURCE_FETCH_SUCCESS' &&
  lists?.[byInterval(action.params)]?.fetchId !== action.fetchId;

const nothing: AppAction = { type: 'PRIME_STATE' };
