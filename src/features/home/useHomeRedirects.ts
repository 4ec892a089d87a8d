import { useContext, useEffect, useSyncExternalStore } from 'react';
import { areObjectsShallowEqual } from '@/common/utils';
import { isReady } from '@/data/resources/state/resourceState';
import {
  getJoinedStudentGroupsResource,
  getSignupAvailableStudentGroupsResource,
} from '@/data/selectors/studentGroups';
import { getRoleSyllabusIntervalsResource } from '@/data/selectors/syllabusIntervals';
import { PlaceContext } from '@/kit/contexts/PlaceContext';
import { useResources } from '@/kit/gates/useResources';
import type { ScreenNavigator } from '@/kit/navigation';
import { isUserForcedToChooseStudentGroup } from '@/model/studentGroups/studentGroupUtils';
import type { AppState } from '@/store/appReducer';
import { useAppSelector } from '@/store/hooks';
import { getOpenSignup, isSignedUpForLater } from '@/store/signup/openSignups';

/** Only the network knows which classes are offered, so nobody is asked while offline. */
const getClassResources = (state: AppState) =>
  state.connectionStatus.isOnline && state.authentication.loggedIn
    ? { offered: getSignupAvailableStudentGroupsResource(state), joined: getJoinedStudentGroupsResource(state) }
    : {};

/** Once for each start: nobody is led away in the middle of their day. */
const getMissingClassResources = (state: AppState) => {
  const resources = getClassResources(state);
  return isReady(resources.offered) ? {} : resources;
};

function mustChooseClass(state: AppState) {
  if (isSignedUpForLater(state)) return false;
  if (getOpenSignup(state)) return state.connectionStatus.isOnline;
  const { offered, joined } = getClassResources(state);
  const intervals = getRoleSyllabusIntervalsResource(state);
  if (!isReady(offered) || !isReady(joined) || !isReady(intervals)) return false;
  return isUserForcedToChooseStudentGroup(
    state.user,
    offered.data ?? [],
    Object.values(joined.data ?? {}),
    intervals.data ?? [],
  );
}

/** Leads away who has something to settle first. Each cause does so once: this screen stays until the next has come. */
export function useHomeRedirects(navigator: ScreenNavigator, isClassPostponed: boolean) {
  const loggedIn = useAppSelector((state) => state.authentication.loggedIn);
  const mustUpdatePassword = useAppSelector((state) => state.user.mustUpdatePassword);
  const isWithoutClass = useAppSelector(mustChooseClass);
  const { isOnTop, onChange } = useContext(PlaceContext);
  const isSeen = useSyncExternalStore(onChange, isOnTop);
  useResources(useAppSelector(getMissingClassResources, areObjectsShallowEqual));

  useEffect(() => {
    if (!loggedIn) navigator.reset({ screen: 'Login' });
  }, [loggedIn, navigator]);
  const hasOldPassword = loggedIn && mustUpdatePassword;
  useEffect(() => {
    if (hasOldPassword) void navigator.pushReset({ screen: 'ForcedPasswordReset' });
  }, [hasOldPassword, navigator]);
  const needsClass = loggedIn && !mustUpdatePassword && isWithoutClass && !isClassPostponed;
  // The screen above goes on by itself, as one that has just used a code.
  const leadsToClass = needsClass && isSeen;
  useEffect(() => {
    if (leadsToClass) void navigator.pushReset({ screen: 'AuthenticationStudentGroupStep' });
  }, [leadsToClass, navigator]);

  return { isHomeShown: loggedIn && !mustUpdatePassword && !needsClass };
}
