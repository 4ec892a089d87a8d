/*
 * Shows the thread of one class and lets its reader write and delete. It picks the thread from the
 * loaded ones by the class's id or tags and builds one set of props for the frame. Those go to the
 * plain frame if the context is read-only, otherwise to the one with the field. Deletion runs
 * through useCommentDeletion: a card's menu chooses, its question confirms or cancels, and a
 * notice tells the outcome. A new comment leads to a forced fetch of the threads.
 */
import { useCallback, useContext, useRef, useState } from 'react';
import { FlatList, Text, View } from 'react-native';
import { logError } from '@/common/reports/log';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { fetchResources } from '@/data/resources/fetchResources';
import { getCommentThreadsByResourceIdResourceSelector } from '@/data/selectors/commentThreads';
import { createLineFollower, LineFollowerContext } from '@/kit/typing/lineFollower';
import { canDeleteComment, selectCommentThread } from '@/model/comments/commentThreadUtils';
import type { CommentData, CommentThreadData } from '@/model/records/materials';
import type { StudentGroup } from '@/model/records/studentGroup';
import { getStudentGroupShortName, type TagsById } from '@/model/tags/tagUtils';
import { useAppDispatch, useAppSelector, useGetState } from '@/store/hooks';
import { CommentThreadContext } from '@/ui/comments/CommentThreadContext';
import { FeedbackNotification } from '@/ui/comments/FeedbackNotification';
import { withCommentSendBox } from '@/ui/comments/withCommentSendBox';
import { CommentCard, DeletedCommentCard } from './CommentCard';
import { CommentThread } from './CommentThread';
import type { CommentThreadSceneProps } from './CommentThreadSceneResourceResolver';
import { useCommentDeletion } from './useCommentDeletion';

/**
 * Wrapped once, outside the component. Wrapped during a render it would be a new component type
 * each time, and React would mount the field anew and drop its state.
 */
const CommentThreadWithCommentBox = withCommentSendBox(CommentThread);

interface LoadedThreadProps extends CommentThreadSceneProps {
  threads: readonly CommentThreadData[];
  groupsById: Readonly<Record<string, StudentGroup>>;
  tagsById: TagsById;
  isRefreshing: boolean;
}

export function CommentThreadScene(props: LoadedThreadProps) {
  const { navigator, syllabusId, commentThreadsResourceId, studentGroupId, threads, tagsById, isRefreshing } = props;
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const user = useAppSelector((state) => state.user);
  const teachers = useAppSelector((state) => state.teachers);
  const { readOnly } = useContext(CommentThreadContext);
  const deletion = useCommentDeletion({ syllabusId, commentThreadsResourceId });
  const list = useRef<FlatList<CommentData>>(null);
  // The initializer makes one follower for the life of the scene. It gets a function, not the list
  // itself, because the list is not mounted yet on the first render.
  const [follower] = useState(() => createLineFollower(() => list.current?.getNativeScrollRef()));

  // Undefined where the class is named by its tags alone.
  const group = studentGroupId ? props.groupsById[studentGroupId] : undefined;
  // Tags from the props win. Otherwise the class's ids are looked up, and an id without a loaded
  // tag is dropped: 'a' and 'x' with only 'a' known give one tag.
  const tags = props.studentGroupTags ?? (group?.tagIds ?? []).flatMap((id) => tagsById[id] ?? []);
  // Here the class comes first, so that ids whose tags are not loaded still count in the search
  // for the thread.
  const tagIds = group?.tagIds ?? tags.map(({ id }) => id);
  // If no thread is found, the list gets no data and shows its empty text.
  const thread = selectCommentThread(threads, studentGroupId, tagIds, commentThreadsResourceId);
  // While a comment asks whether to delete it, all menus are off. If somebody else deletes it meanwhile, the question
  // is gone, and the menus must work again.
  const isChosenThere = thread?.comments.some((one) => one.commentId === deletion.chosen?.id && !one.deleted);
  // A deletion under way counts even if the thread already shows the comment as deleted. Without
  // that case the menus would open again before the deletion is over.
  const chosen = isChosenThere || deletion.chosen?.step === 'deleting' ? deletion.chosen : null;

  // The state is read when the callback runs, so it needs no subscription and keeps its identity
  // while the ids stay the same. A failure is only logged: this callback tells the user nothing.
  const refresh = useCallback(() => {
    const state = getState();
    const selectThreads = getCommentThreadsByResourceIdResourceSelector(syllabusId, commentThreadsResourceId);
    fetchResources([selectThreads(state)], dispatch, state.user, { force: true }).catch(logError);
  }, [dispatch, getState, syllabusId, commentThreadsResourceId]);

  // Both frames below get the same props. The list compares its props by identity, so extraData is
  // what makes it draw the rows again when only the chosen comment changes. A teacher sees the
  // class's name, or a short one made from the tags; others see none.
  const frame = {
    isRefreshing,
    onBackButtonPress: () => navigator.pop(),
    studentGroupShortName: user.isTeacher() ? (group?.name ?? getStudentGroupShortName(tags, null)) : undefined,
    children: (
      <LineFollowerContext value={follower}>
        <FlatList
          ref={list}
          contentContainerStyle={styles.list}
          data={thread?.comments}
          extraData={chosen}
          initialNumToRender={10}
          keyboardShouldPersistTaps="handled"
          keyExtractor={({ commentId }) => commentId}
          ListEmptyComponent={<Text style={styles.none}>Nenhum Comentário</Text>}
          renderItem={({ item }) =>
            item.deleted ? (
              <DeletedCommentCard />
            ) : (
              <CommentCard
                comment={item}
                deletion={chosen?.id === item.commentId ? chosen.step : null}
                isMenuDisabled={chosen !== null}
                onDelete={!readOnly && canDeleteComment(item.authorId, user, teachers) ? deletion.choose : undefined}
                onDeleteCancel={deletion.cancel}
                onDeleteConfirm={deletion.confirm}
              />
            )
          }
          windowSize={3}
        />
        {/* Stands below the header, which would cover it on Android. */}
        {deletion.outcome && (
          <FeedbackNotification
            onDismissRequest={deletion.forgetOutcome}
            onTryAgainRequest={deletion.confirm}
            status={deletion.outcome}
            type="deletion"
          />
        )}
      </LineFollowerContext>
    ),
  };
  // The two frames are different component types: if readOnly changes, React mounts the list anew
  // and its scroll position is lost.
  return (
    <View style={styles.screen}>
      {readOnly ? (
        <CommentThread {...frame} />
      ) : (
        <CommentThreadWithCommentBox
          {...frame}
          commentThreadsResourceId={commentThreadsResourceId}
          onCommentCreated={refresh}
          shouldBeReadyToType={props.shouldBeReadyToType}
          studentGroupId={studentGroupId}
          studentGroupTags={tags}
          syllabusId={syllabusId}
        />
      )}
    </View>
  );
}

const styles = styleSheet.create({
  screen: { flex: 1 },
  list: {
    alignSelf: 'center',
    gap: 16,
    maxWidth: layoutConstants.NEW_CHAPTER_CONTENT_MAX_WIDTH,
    padding: 16,
    width: '100%',
  },
  none: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Italic', fontSize: 16 },
});
