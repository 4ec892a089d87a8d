import { useState } from 'react';
import { logout } from '@/actions/login';
import { switchActiveRole, uploadProfilePicture } from '@/actions/profile';
import { hasAccessToProvix, navigateToProvix } from '@/actions/provixAccess';
import { switchMembership } from '@/actions/switchMembership';
import { selectSyllabusInterval } from '@/actions/syllabi';
import { getYearRelativePositionDescription } from '@/common/dateUtils';
import { track } from '@/common/reports/track';
import { getJoinedStudentGroupsResource } from '@/data/selectors/studentGroups';
import { getRoleSyllabusIntervalsResource, getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { FetchedBeside } from '@/kit/gates/FetchedBeside';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import type { PickedImage } from '@/kit/media/imagePicker';
import type { ScreenNavigator } from '@/kit/navigation';
import { PX_EVENTS } from '@/model/productAccess';
import type { SyllabusInterval } from '@/model/records/syllabus';
import { getStudentGroupLabel } from '@/model/studentGroups/getStudentGroupLabel';
import { canRoleChangeSyllabusIntervals, getDefaultSyllabusInterval } from '@/model/syllabi/intervals';
import { build, version } from '@/platform/appInfo';
import { Platform } from '@/platform/Platform';
import { openConversations, openHelpCentre } from '@/platform/services/customerMessaging';
import { useAppDispatch, useAppSelector, useFeature, useGetState } from '@/store/hooks';
import { triggerNotification } from '@/store/notifications/notification';
import { ProfilePage } from './ProfilePage';

interface ProfileViewSceneProps {
  navigator: ScreenNavigator;
  showNewNavigationLayout?: boolean;
}

/** The last digit of the build tells builds of one version apart. */
const appVersion = `${version} (${Number(build) % 10})`;

/** The tab "Perfil" of every home. */
export function ProfileViewScene({ navigator, showNewNavigationLayout }: ProfileViewSceneProps) {
  const dispatch = useAppDispatch();
  const user = useAppSelector((state) => state.user);
  const loggedIn = useAppSelector((state) => state.authentication.loggedIn);
  const hasContinuingEducation = useFeature('continuing-education');
  const hasProfileEditor = !useFeature('disable-profile-editor');
  const selectedSyllabusInterval = useAppSelector(getSelectedSyllabusInterval);
  const intervals = useAppSelector(getRoleSyllabusIntervalsResource);
  const joinedGroups = useAppSelector(getJoinedStudentGroupsResource);
  const [isLoadingProfilePicture, changePicture] = useProfilePicture();
  const openCredits = useHiddenCredits(navigator);
  if (!loggedIn) return null;

  const isStudent = user.isStudent();
  const selectInterval = (interval: SyllabusInterval) => {
    track('Syllabus Interval Select', () => ({
      selectedYear: interval.displayName,
      relativeSelectedYear: getYearRelativePositionDescription(interval.endDate.getFullYear()),
    }));
    dispatch(selectSyllabusInterval(interval));
  };
  const openEditor = (screen: 'ProfileEditor' | 'FamilyContactsEditor') => () => {
    navigator.push({ screen });
    track(`${screen} Opened`, { 'Accessed From': 'Profile Page' });
  };

  return (
    <>
      {/* The groups only name the class: whoever must sign out, or change the role, does not wait for them. */}
      <FetchedBeside resources={{ joinedGroups }} />
      <ResourceDependency resources={{ intervals }}>
        {(data) => {
          const defaultInterval = getDefaultSyllabusInterval(data.intervals, user);
          const isInDefaultInterval = selectedSyllabusInterval?.displayName === defaultInterval?.displayName;
          const canSwitchIntervals = canRoleChangeSyllabusIntervals(user) && (isStudent || data.intervals.length > 1);
          return (
            <ProfilePage
              activeRole={user.getActiveRole()}
              info={{
                name: user.name,
                email: user.email,
                profilePictureURI: user.profilePictureURI,
                isLoadingProfilePicture,
                isStudent,
                studentGroupName:
                  joinedGroups.data && getStudentGroupLabel(selectedSyllabusInterval, Object.values(joinedGroups.data)),
                memberships: user.memberships,
                currentSelectedMembership: user.membershipId,
                onProfilePictureAdd: changePicture,
                onSwitchMembership: (id) => dispatch(switchMembership(id)),
              }}
              menu={{
                appVersion,
                selectedSyllabusInterval,
                syllabusIntervals: data.intervals,
                onPlanningPress: when(user.isTeacher() && !!selectedSyllabusInterval, () => {
                  navigator.push({ screen: 'PlanningIndex' });
                  track('Planning - Open Planning Page');
                }),
                onContinuingEducationPress: when(
                  hasContinuingEducation && user.isTeacherOrCoordinator() && isInDefaultInterval,
                  () => navigator.push({ screen: 'ContinuingEducation' }),
                ),
                onSyllabusIntervalSelect: when(canSwitchIntervals, selectInterval),
                onActivationPress: when(isStudent, () => navigator.push({ screen: 'InviteTokenValidation' })),
                onProvixPress: when(isStudent && hasAccessToProvix(user), () => {
                  track(PX_EVENTS.Accessed, { 'Accessed From': 'Aba Perfil' });
                  navigateToProvix(user);
                }),
                onHelpCenterPress: when(user.isTeacherOrCoordinator(), () => {
                  openHelpCentre();
                  track('Support - Open Help Center');
                  track({ Intercom: 'Opened help center' });
                }),
                onSupportChatPress: openConversations,
                onProfileEditorPress: when(hasProfileEditor, openEditor('ProfileEditor')),
                onFamilyContactsEditorPress: when(isStudent, openEditor('FamilyContactsEditor')),
                onLogoutPress: () => dispatch(logout()),
                onEasterEggPress: openCredits,
              }}
              onSwitchRole={async (role) => {
                await dispatch(switchActiveRole(role));
                track('Switch Role', { Role: role });
              }}
              roles={user.roles}
              showNewNavigationLayout={showNewNavigationLayout}
            />
          );
        }}
      </ResourceDependency>
    </>
  );
}

const when = <Action,>(isAllowed: boolean, action: Action) => (isAllowed ? action : undefined);

function useProfilePicture() {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const [isLoading, setLoading] = useState(false);

  const change = async ({ uri, mimeType }: PickedImage) => {
    const { connectionStatus, user } = getState();
    if (!connectionStatus.isOnline) {
      dispatch(triggerNotification('Sem conexão com a internet.', 'info'));
      return;
    }
    setLoading(true);
    try {
      await dispatch(uploadProfilePicture(user, { uri, type: mimeType }));
      dispatch(triggerNotification('Foto de perfil alterada com sucesso.', 'success'));
      track('Profile - Profile picture uploaded');
    } catch {
      dispatch(triggerNotification('Erro ao enviar a imagem. Tente novamente.', 'error'));
    } finally {
      setLoading(false);
    }
  };
  return [isLoading, change] as const;
}

/** The sixth tap on the version line opens the credits. */
function useHiddenCredits(navigator: ScreenNavigator) {
  const [clicks, setClicks] = useState(0);
  return () => {
    if (Platform.OS === 'web') return;
    setClicks(clicks > 4 ? 0 : clicks + 1);
    if (clicks > 4) navigator.present({ screen: 'ProfileCredits' });
  };
}
