import { createSelector, weakMapMemoize } from 'reselect';
import { areListsShallowEqual } from '@/common/utils';
import { createResourceJoiner } from '../resources/createResourceJoiner';
import { createResourceWrapper } from '../resources/createResourceWrapper';
import { getAllTeachersAndCoordinatorsIncludingDeletedResource } from './members';
import { getCurrentIntervalSyllabiFromResource } from './syllabi';
import { getSyllabiResource, getSyllabusIntervalsResource } from './syllabusResources';

const getCurrentSyllabusIds = createSelector(
  [getCurrentIntervalSyllabiFromResource],
  ({ data }) => data?.map(({ id }) => id) ?? [],
  { memoizeOptions: { resultEqualityCheck: areListsShallowEqual } },
);

/** Posts are asked for with the ids of the syllabi, and so have to wait for these. */
const createPortfolioPostsResourceSelector = weakMapMemoize((studentMembershipId: string, syllabusIds: string[]) =>
  createResourceWrapper(
    'portfolioPostsByStudentMembershipIdResource',
    { studentMembershipId, syllabusIds },
    (state) => state.portfolioPostsByStudentMembershipIdResource[studentMembershipId],
    [getSyllabiResource, getSyllabusIntervalsResource],
  ),
);

/** The posts about a student that the app can show: by teachers or coordinators, and with no files but photos. */
export const getCompatiblePortfolioPostsResourceSelector = weakMapMemoize((studentMembershipId: string) =>
  createResourceJoiner(
    'getAppCompatiblePortfolioPostsResource',
    { studentMembershipId },
    [
      (state) => createPortfolioPostsResourceSelector(studentMembershipId, getCurrentSyllabusIds(state))(state),
      getAllTeachersAndCoordinatorsIncludingDeletedResource,
    ],
    (posts, teachersAndCoordinators) =>
      posts.filter(
        ({ attachments, senderMembershipId }) =>
          attachments.every(({ type }) => type === 'image') && senderMembershipId in teachersAndCoordinators,
      ),
  ),
);
