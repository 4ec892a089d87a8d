/*
 * Turns two kinds of feed post into cards: materials or announcements with a comment box, and
 * highlights with a button that leads to them. Each card translates the fields of its post into
 * the props of a shared post frame and forwards presses to the actions it is given. Both are
 * memoized, so they skip a render only while post, actions and the other props keep their
 * identity. Being offline disables the controls but leaves the card readable.
 */
import { memo } from 'react';
import { View } from 'react-native';
import { now } from '@/common/dateUtils';
import { padDigits } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { ChipButton } from '@/kit/buttons/ChipButton';
import type { TagData } from '@/model/records/tags';
import type { HighlightsPost, MaterialPost } from '@/model/studentGroups/feedPosts';
import { ExtraContent } from '@/ui/materials/ExtraContent';
import { SharingPost, SharingPostWithCommentBox } from './SharingPost';
import type { FeedActions } from './useFeedActions';

/**
 * Generic over the post, so each card gets its own post type while the shared props stay the same.
 */
interface CardProps<Post> {
  post: Post;
  actions: FeedActions;
  isOnline: boolean;
}

interface MaterialPostCardProps extends CardProps<MaterialPost> {
  /** Whether the user has written the post, and the selected year is the current one. */
  canChange: boolean;
  studentGroupId: string;
  studentGroupTags: readonly TagData[];
}

export const MaterialPostCard = memo(function MaterialPostCard(props: MaterialPostCardProps) {
  const { actions, canChange, isOnline, post, studentGroupId, studentGroupTags } = props;
  const { extraContent, chapter, date } = post;
  // Two fields are renamed to match the keys of an author, which allows the shorthand in the
  // authors list. The presence of chapterId tells the kinds apart: with it the card is labelled as
  // a material, without it as an announcement.
  const { chapterId, createdAt, updatedAt, teacherName: name, teachersPictureUri: profilePictureURI } = extraContent;
  // Without permission to change the post, the menu options are undefined rather than an empty
  // array. The body is left out when there is neither text nor an attachment, so a post with only
  // a title shows no empty content. The title is switched off in the body because the frame
  // already receives it.
  return (
    <SharingPostWithCommentBox
      actionMenuOptions={
        canChange
          ? [
              { key: 'edit', text: 'Editar', iconName: 'edit', onPress: () => actions.edit(extraContent) },
              { key: 'delete', text: 'Excluir', iconName: 'delete', onPress: () => actions.remove(extraContent) },
            ]
          : undefined
      }
      authors={[{ name, profilePictureURI }]}
      chapter={chapter}
      commentThreadsResourceId={extraContent.commentThreadsResourceId}
      date={date}
      disabled={!isOnline}
      fakeCommentSendBoxAsCTA
      icon={chapterId ? 'inbox' : 'message-text-outline'}
      label={chapterId ? 'Material:' : 'Recado:'}
      onChapterPress={actions.openChapter}
      showCommentThreadInfo
      studentGroupId={studentGroupId}
      studentGroupTags={studentGroupTags}
      syllabusId={extraContent.syllabusId}
      title={extraContent.title}
      updated={updatedAt > createdAt} // false for a post without these dates
    >
      {(!!extraContent.text || extraContent.attachments.length > 0) && (
        <ExtraContent
          disabled={!isOnline}
          extraContent={extraContent}
          onAttachmentPress={(attachment) => actions.openAttachment(extraContent, attachment)}
          showTitle={false}
        />
      )}
    </SharingPostWithCommentBox>
  );
});

export const HighlightsPostCard = memo(function HighlightsPostCard(props: CardProps<HighlightsPost>) {
  const { actions, isOnline, post } = props;
  // The default applies only to an undefined date, and is then taken anew on each render.
  const { authors, chapter, date = now(), highlights } = post;
  // One highlight gives 'Trecho destacado' without a count, while three give '3 trechos
  // destacados'. The button label follows the same distinction.
  const isOne = highlights.length === 1;
  // The leading space belongs to this part, so a chapter without a number leaves no stray space at
  // the end of the label.
  const where = chapter.number ? ` no Capítulo ${padDigits(chapter.number, 2)}` : '';
  return (
    <SharingPost
      authors={authors}
      chapter={chapter}
      date={date}
      icon="bookmark"
      label={`${isOne ? 'Trecho destacado' : `${highlights.length} trechos destacados`}${where}`}
      onChapterPress={actions.openChapter}
    >
      <SeeHighlightButton
        disabled={!isOnline}
        isLabelPluralized={!isOne}
        onHighlightPress={() => actions.openHighlights(post)}
      />
    </SharingPost>
  );
});

interface SeeHighlightButtonProps {
  onHighlightPress(): void;
  disabled: boolean;
  isLabelPluralized: boolean;
}

const SeeHighlightButton = ({ onHighlightPress, disabled, isLabelPluralized }: SeeHighlightButtonProps) => (
  <View style={styles.atEnd}>
    <ChipButton
      color={colors.BLUE_TWO}
      disabled={disabled}
      label={isLabelPluralized ? 'Ver Destaques' : 'Ver Destaque'}
      onPress={onHighlightPress}
      type="BORDERED"
    />
  </View>
);

/**
 * Aligning to the end keeps the button at its own width on the right, where the default would
 * stretch it across the card.
 */
const styles = styleSheet.create({ atEnd: { alignItems: 'flex-end' } });
