import { type ReactNode, useCallback, useState } from 'react';
import { FlatList, View } from 'react-native';
import { getFirstPart } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { getListRefreshProps } from '@/kit/lists/getListRefreshProps';
import type { Syllabus, SyllabusInterval } from '@/model/records/syllabus';
import type { TagData } from '@/model/records/tags';
import type { FeedPost } from '@/model/studentGroups/feedPosts';
import { isSyllabusIntervalCurrent } from '@/model/syllabi/intervals';
import { getConferenceForSyllabusStudentGroupId } from '@/model/syllabi/presentation';
import { useAppSelector, useFeature, useIsOnline } from '@/store/hooks';
import { CommentThreadContextProvider } from '@/ui/comments/CommentThreadContext';
import { CreateExtraContentBottomModal } from './CreateExtraContentBottomModal';
import { HighlightsPostCard, MaterialPostCard } from './PostCards';
import { SyllabusFeedEmptyView } from './SyllabusFeedEmptyView';
import { SyllabusFeedGreeting, VideoConferenceLink } from './SyllabusFeedHeader';
import { TeacherCreateExtraContentCTA } from './TeacherCreateExtraContentCTA';
import type { FeedActions } from './useFeedActions';

interface SyllabusFeedProps {
  actions: FeedActions;
  interval: SyllabusInterval;
  isRefreshing: boolean;
  onRefresh(): void;
  /** The newest first. */
  posts: FeedPost[];
  studentGroupId: string;
  studentGroupTags: readonly TagData[];
  syllabus: Syllabus;
}

const keyOf = ({ key }: FeedPost) => key;

/** The list of posts. Whoever may write a new one finds the button for that above the list. */
export function SyllabusFeed(props: SyllabusFeedProps) {
  const { actions, interval, posts, studentGroupId, studentGroupTags, syllabus } = props;
  const user = useAppSelector((state) => state.user);
  const isOnline = useIsOnline();
  const showPastYears = useFeature('student-groups/show-tab-for-past-years');
  const showVideoConferences = useFeature('videoconference-links');
  const [isChoosingType, chooseType] = useState(false);
  const isStudent = user.isStudent();
  const isCurrent = isSyllabusIntervalCurrent(interval);
  const readOnly = !isCurrent && (isStudent || showPastYears);
  const meeting = showVideoConferences && getConferenceForSyllabusStudentGroupId(syllabus, studentGroupId)?.link;

  const drawPost = useCallback(
    ({ item }: { item: FeedPost }): ReactNode =>
      item.kind === 'material' ? (
        <MaterialPostCard
          actions={actions}
          canChange={isCurrent && item.extraContent.teachersMembershipId === user.membershipId}
          isOnline={isOnline}
          post={item}
          studentGroupId={studentGroupId}
          studentGroupTags={studentGroupTags}
        />
      ) : (
        <HighlightsPostCard actions={actions} isOnline={isOnline} post={item} />
      ),
    [actions, isCurrent, isOnline, studentGroupId, studentGroupTags, user.membershipId],
  );
  return (
    <CommentThreadContextProvider>
      <FlatList
        contentContainerStyle={styles.content}
        data={posts}
        // A post may have a comment box with data of its own: so only posts in view, or close to it, are drawn.
        initialNumToRender={4}
        keyExtractor={keyOf}
        ListEmptyComponent={<SyllabusFeedEmptyView isStudent={isStudent} readOnly={readOnly} />}
        ListHeaderComponent={
          <View style={styles.header}>
            {isCurrent && !isStudent && (
              <TeacherCreateExtraContentCTA disabled={!isOnline} onPress={() => chooseType(true)} user={user} />
            )}
            <View style={[styles.intro, (isStudent || !readOnly) && styles.underlined]}>
              {isStudent && posts.length > 0 && <SyllabusFeedGreeting userName={getFirstPart(user.name)} />}
              {!!meeting && <VideoConferenceLink navigateToVideoConference={() => actions.joinMeeting(meeting)} />}
            </View>
          </View>
        }
        maxToRenderPerBatch={3}
        renderItem={drawPost}
        style={styles.screen}
        windowSize={3}
        {...getListRefreshProps({ onRefresh: props.onRefresh, refreshing: props.isRefreshing })}
      />
      <CreateExtraContentBottomModal
        isVisible={isChoosingType}
        navigateToExtraContentCreationForm={(type) => {
          chooseType(false);
          actions.create(type);
        }}
        onRequestClose={() => chooseType(false)}
      />
    </CommentThreadContextProvider>
  );
}

const styles = styleSheet.create({
  screen: { backgroundColor: colors.NEUTRAL_XXLIGHT, flex: 1 },
  content: {
    alignSelf: 'center',
    gap: 16,
    maxWidth: layoutConstants.LANDSCAPE_DEFAULT_MAX_WIDTH,
    padding: 16,
    width: '100%',
  },
  header: { gap: 16 },
  intro: { gap: 16 },
  underlined: { borderBottomColor: colors.NEUTRAL_MEDIUM, borderBottomWidth: 1, paddingBottom: 16 },
});
