import { getAllTeachersAndCoordinatorsIncludingDeletedResource, getStudentsResource } from '@/data/selectors/members';
import { getCompatiblePortfolioPostsResourceSelector } from '@/data/selectors/portfolioPosts';
import { getCurrentIntervalSyllabiFromResource } from '@/data/selectors/syllabi';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import { checkedResource } from '@/kit/gates/resourceSpecs';
import type { ScreenNavigator } from '@/kit/navigation';
import { useAppSelector } from '@/store/hooks';
import { PortfolioFrame } from '../PortfolioFrame';
import { StudentPortfolioPost } from './StudentPortfolioPost';

interface StudentPortfolioPostOverviewSceneProps {
  navigator: ScreenNavigator;
  isUserTeacherOrCoordinator: boolean;
  portfolioPostId: string;
  studentMembershipId: string;
}

export function StudentPortfolioPostOverviewScene(props: StudentPortfolioPostOverviewSceneProps) {
  const { navigator, isUserTeacherOrCoordinator, portfolioPostId, studentMembershipId } = props;
  const posts = useAppSelector(getCompatiblePortfolioPostsResourceSelector(studentMembershipId));
  const senders = useAppSelector(getAllTeachersAndCoordinatorsIncludingDeletedResource);
  const syllabi = useAppSelector(getCurrentIntervalSyllabiFromResource);
  const students = useAppSelector(getStudentsResource);
  const close = () => navigator.pop();
  return (
    <PortfolioFrame>
      <ResourceDependency
        leave="close"
        onLeave={close}
        resources={{
          // If the post is gone, the screen shows an error with a way back.
          posts: checkedResource(posts, (list) => list.some(({ id }) => id === portfolioPostId)),
          senders,
          syllabi,
          forTeachers: isUserTeacherOrCoordinator ? [students] : [],
        }}
      >
        {(data) => {
          const post = data.posts.find(({ id }) => id === portfolioPostId);
          if (!post) return null;
          return (
            <StudentPortfolioPost
              isUserTeacherOrCoordinator={isUserTeacherOrCoordinator}
              lastUpdater={data.senders[post.lastUpdaterMembershipId ?? '']}
              navigator={navigator}
              onClosePress={close}
              onEditPortfolioPostPress={() =>
                navigator.push({
                  screen: 'PortfolioPostCreationAndEdition',
                  props: { accessedFrom: 'Portfolio Post Overview', editingPortfolioPost: post, studentMembershipId },
                })
              }
              portfolioPost={post}
              relatedSyllabusNames={data.syllabi
                .filter(({ id }) => post.syllabusIds.includes(id))
                .map(({ title }) => title)}
              sender={data.senders[post.senderMembershipId]}
              studentsPost={(students.data ?? []).filter(({ membershipId }) =>
                post.studentMembershipIds.includes(membershipId),
              )}
            />
          );
        }}
      </ResourceDependency>
    </PortfolioFrame>
  );
}
