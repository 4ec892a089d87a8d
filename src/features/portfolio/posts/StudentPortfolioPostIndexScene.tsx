import { useCallback } from 'react';
import { View } from 'react-native';
import { track } from '@/common/reports/track';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { getAllTeachersAndCoordinatorsIncludingDeletedResource, getStudentsResource } from '@/data/selectors/members';
import { getCompatiblePortfolioPostsResourceSelector } from '@/data/selectors/portfolioPosts';
import { getOrganizationStudentGroupsResource } from '@/data/selectors/studentGroups';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import type { ScreenNavigator } from '@/kit/navigation';
import { PORTFOLIO_POST_EVENTS } from '@/model/materials/materialEvents';
import type { PortfolioPost } from '@/model/records/materials';
import { getStudentCurrentMainStudentGroup } from '@/model/studentGroups/studentGroupUtils';
import { useAppSelector, useGetState } from '@/store/hooks';
import { PortfolioFrame } from '../PortfolioFrame';
import { EmptyPortfolio } from './EmptyPortfolio';
import { PortfolioHeader } from './PortfolioHeader';
import { StudentPortfolioPostIndex } from './StudentPortfolioPostIndex';

interface StudentPortfolioPostIndexSceneProps {
  navigator: ScreenNavigator;
  studentMembershipId: string;
}

const accessedFrom = 'Portfolio Post List';

/** A small pupil's portfolio: photos of the pupil's work, posted by teachers. */
export function StudentPortfolioPostIndexScene({
  navigator,
  studentMembershipId,
}: StudentPortfolioPostIndexSceneProps) {
  const getState = useGetState();
  const user = useAppSelector((state) => state.user);
  const isUserTeacherOrCoordinator = user.isTeacherOrCoordinator();
  const posts = useAppSelector(getCompatiblePortfolioPostsResourceSelector(studentMembershipId));
  const senders = useAppSelector(getAllTeachersAndCoordinatorsIncludingDeletedResource);
  const students = useAppSelector(getStudentsResource);
  const groups = useAppSelector(getOrganizationStudentGroupsResource);

  const open = useCallback(
    (portfolioPostId: string) => {
      const reader = getState().user;
      track(PORTFOLIO_POST_EVENTS.OverviewAccessed, {
        'Portfolio Post ID': portfolioPostId,
        'User Membership ID': reader.membershipId,
        Role: reader.getActiveRoleName(),
      });
      navigator.present({
        screen: 'StudentPortfolioPostOverview',
        props: { isUserTeacherOrCoordinator, portfolioPostId, studentMembershipId },
      });
    },
    [getState, navigator, isUserTeacherOrCoordinator, studentMembershipId],
  );
  const edit = useCallback(
    (editingPortfolioPost: PortfolioPost) =>
      navigator.push({
        screen: 'PortfolioPostCreationAndEdition',
        props: { accessedFrom, editingPortfolioPost, studentMembershipId },
      }),
    [navigator, studentMembershipId],
  );

  const member = students.data?.find(({ membershipId }) => membershipId === studentMembershipId);
  const student = member ?? user;
  const create = () => {
    track(PORTFOLIO_POST_EVENTS.Started.CreatedStarted, { accessedFrom });
    navigator.push({
      screen: 'PortfolioPostCreationAndEdition',
      props: { isCreationMode: true, selectedStudent: member },
    });
  };
  return (
    <PortfolioFrame>
      <ResourceDependency
        leave={isUserTeacherOrCoordinator ? 'back' : undefined}
        // Pupils see no header, and need nothing of what stands in it.
        resources={{ posts, senders, inHeader: isUserTeacherOrCoordinator ? [students, groups] : [] }}
      >
        {(data) => (
          <View style={styles.screen}>
            {isUserTeacherOrCoordinator && (
              <PortfolioHeader
                onBackPress={() => navigator.pop()}
                onCreatePostForStudentPress={create}
                student={student}
                studentGroup={getStudentCurrentMainStudentGroup(
                  student.studentGroupIds.flatMap((id) => groups.data?.[id] ?? []),
                )}
              />
            )}
            {data.posts.length > 0 ? (
              <StudentPortfolioPostIndex
                allTeachersAndCoordinators={data.senders}
                isUserTeacherOrCoordinator={isUserTeacherOrCoordinator}
                onEditPortfolioPostPress={edit}
                onPortfolioPostPress={open}
                studentPortfolioPosts={data.posts}
              />
            ) : (
              <EmptyPortfolio studentName={student.name} />
            )}
          </View>
        )}
      </ResourceDependency>
    </PortfolioFrame>
  );
}

const styles = styleSheet.create({ screen: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 } });
