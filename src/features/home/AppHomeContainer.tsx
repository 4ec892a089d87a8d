import { useState } from 'react';
import { logError } from '@/common/reports/log';
import { areListsShallowEqual } from '@/common/utils';
import { fetchResources } from '@/data/resources/fetchResources';
import type { Resource } from '@/data/resources/Resource';
import { isReady } from '@/data/resources/state/resourceState';
import { getAllTeachersAndCoordinatorsResource } from '@/data/selectors/members';
import { getSetupVariables } from '@/data/selectors/setup';
import {
  getJoinedStudentGroupsResource,
  getSignupAvailableStudentGroupsResource,
} from '@/data/selectors/studentGroups';
import { getRoleSyllabusIntervalsResource } from '@/data/selectors/syllabusIntervals';
import { getTagsResource } from '@/data/selectors/tags';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import type { AppState } from '@/store/appReducer';
import { useAppDispatch, useAppSelector, useGetState } from '@/store/hooks';
import type { HomeProps } from './chrome/HomeRouteTab';
import { HomeModal } from './HomeModal';
import { LoadedAppHome } from './LoadedAppHome';
import { SettingUp } from './SettingUp';
import { TeacherSubjects } from './TeacherSubjects';
import { useHomeLoadTiming } from './useHomeLoadTiming';
import { useHomeModals } from './useHomeModals';
import { useHomeRedirects } from './useHomeRedirects';

/** What no home can do without. */
const getHomeResources = (state: AppState): Resource[] => [
  getAllTeachersAndCoordinatorsResource(state),
  getRoleSyllabusIntervalsResource(state),
  getTagsResource(state),
];

/** These resources decide who must choose a class. If they fail, the home opens all the same. */
const getClassResources = (state: AppState): Resource[] =>
  [getSignupAvailableStudentGroupsResource(state), getJoinedStudentGroupsResource(state)].filter(
    ({ status }) => status !== 'transient_error' && status !== 'permanent_error',
  );

const isFirstVisit = (state: AppState) =>
  state.connectionStatus.isOnline && !getJoinedStudentGroupsResource(state).data;

interface AppHomeProps extends HomeProps {
  justLoggedIn?: boolean;
  /** The school has refused the choice of a class: the next start asks for it again. */
  isClassPostponed?: boolean;
}

/** The screen under all others that a signed-in user opens. */
export function AppHomeContainer({ justLoggedIn = false, isClassPostponed = false, ...home }: AppHomeProps) {
  const { navigator } = home;
  const { isHomeShown } = useHomeRedirects(navigator, isClassPostponed);
  const { modal, hide } = useHomeModals(navigator);
  const finishTiming = useHomeLoadTiming(isHomeShown, justLoggedIn);
  const isTeacher = useAppSelector(({ user }) => user.isTeacher());
  const { settingUpApp, setupFailed } = useAppSelector(getSetupVariables);
  const getState = useGetState();
  const dispatch = useAppDispatch();
  // Only the first visit waits for the classes. Later the stored data open the home at once, also on a slow line.
  const [awaitsClasses, setAwaitsClasses] = useState(() => isFirstVisit(getState()));
  // Once the classes have come or failed, the home never waits for them again, or it would flicker at each fetch.
  const haveClassesEnded = useAppSelector((state) => getClassResources(state).every(isReady));
  if (awaitsClasses && haveClassesEnded) setAwaitsClasses(false);
  const resources = useAppSelector(
    (state) => [...getHomeResources(state), ...(awaitsClasses ? getClassResources(state) : [])],
    areListsShallowEqual,
  );

  if (!isHomeShown) return null;
  // The dialog shows over a failed start, too: a refused session may be the reason for it.
  if (modal === 'expired-session') return <HomeModal kind={modal} hide={hide} />;

  const fetchAgain = () => {
    fetchResources(resources, dispatch, getState().user, { force: true }).catch(logError);
  };
  const renderHome = () =>
    settingUpApp || setupFailed ? (
      <SettingUp hasFailed={setupFailed} />
    ) : (
      <>
        <LoadedAppHome {...home} onLoad={finishTiming} />
        {modal && <HomeModal kind={modal} hide={hide} />}
      </>
    );
  return (
    <>
      <ResourceDependency
        resources={{ resources }}
        renderLoading={() => <SettingUp hasFailed={false} />}
        renderTransientError={({ requestRetry }) => <SettingUp hasFailed requestRetry={requestRetry} />}
        renderPermanentError={() => <SettingUp hasFailed requestRetry={fetchAgain} />}
      >
        {renderHome}
      </ResourceDependency>
      {isTeacher && <TeacherSubjects />}
    </>
  );
}
