/*
 * Gathers the threads of a resource, the classes and the tags, and hands them to the scene once
 * they are there. Loading and permanent errors are drawn in the same frame as the thread, so the
 * way back works there too. A check decides whether the stored threads and classes will do for the
 * class and for a linked comment. The context provider stands around it all, because the scene
 * reads from it whether the thread is read-only.
 */
import { getCommentThreadsByResourceIdResourceSelector } from '@/data/selectors/commentThreads';
import { getJoinedStudentGroupsResource, getOrganizationStudentGroupsResource } from '@/data/selectors/studentGroups';
import { getTagsResource } from '@/data/selectors/tags';
import { BasicPermanentErrorComponent } from '@/kit/feedback/errorViews';
import { Spinner } from '@/kit/feedback/Spinner';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import { checkedResources } from '@/kit/gates/resourceSpecs';
import type { ScreenNavigator } from '@/kit/navigation';
import type { TagData } from '@/model/records/tags';
import { useAppSelector } from '@/store/hooks';
import { CommentThreadContextProvider } from '@/ui/comments/CommentThreadContext';
import { CommentThread } from './CommentThread';
import { CommentThreadScene } from './CommentThreadScene';

export interface CommentThreadSceneProps {
  navigator: ScreenNavigator;
  syllabusId: string;
  commentThreadsResourceId: string;
  studentGroupId?: string;
  /** Names the class where there is no id. */
  studentGroupTags?: TagData[];
  /** A link leads to this comment: the thread is fetched anew if the stored one lacks it. */
  initialFocusCommentId?: string;
  shouldBeReadyToType?: boolean;
}

/** Loads what one class says about a material or an announcement. */
export function CommentThreadSceneResourceResolver(props: CommentThreadSceneProps) {
  const { navigator, syllabusId, commentThreadsResourceId, studentGroupId, initialFocusCommentId } = props;
  const threads = useAppSelector(getCommentThreadsByResourceIdResourceSelector(syllabusId, commentThreadsResourceId));
  // Students and others get their classes from different resources. Both are looked up by class id
  // below, so the scene need not know which one it got.
  const groups = useAppSelector((state) =>
    state.user.isStudent() ? getJoinedStudentGroupsResource(state) : getOrganizationStudentGroupsResource(state),
  );
  const tags = useAppSelector(getTagsResource);

  const leave = () => navigator.pop();
  return (
    <CommentThreadContextProvider>
      <ResourceDependency
        renderLoading={() => (
          <CommentThread onBackButtonPress={leave}>
            <Spinner />
          </CommentThread>
        )}
        renderPermanentError={() => (
          <CommentThread onBackButtonPress={leave}>
            <BasicPermanentErrorComponent />
          </CommentThread>
        )}
        resources={{
          thread: checkedResources([threads, groups], ([list, groupsById]) => {
            // False means that the stored data will not do. Here the class asked for is not among
            // the stored ones, as may happen if it is newer than they are.
            if (studentGroupId && !groupsById[studentGroupId]) return false;
            // Falsy without a linked comment, without a class id, or if the list has no thread for
            // that class. The check then passes.
            const ofClass =
              initialFocusCommentId && studentGroupId && list.find((one) => one.studentGroupId === studentGroupId);
            // A link to 'c7' fails on a stored thread that holds only 'c1' to 'c6' and passes once
            // 'c7' is in it. A deleted comment still counts, as only the ids are compared.
            return !ofClass || ofClass.comments.some(({ commentId }) => commentId === initialFocusCommentId);
          }),
          tags,
        }}
      >
        {({ thread: [list, groupsById], tags: tagsById, isRefreshing }) => (
          <CommentThreadScene
            {...props}
            groupsById={groupsById}
            isRefreshing={isRefreshing}
            tagsById={tagsById}
            threads={list}
          />
        )}
      </ResourceDependency>
    </CommentThreadContextProvider>
  );
}
