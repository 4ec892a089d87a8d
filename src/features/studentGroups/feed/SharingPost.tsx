import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { type ReactNode, useContext } from 'react';
import { Text, View } from 'react-native';
import { getPostDate } from '@/common/dateUtils';
import { colors } from '@/common/styles/colors';
import type { GlyphName } from '@/common/styles/glyphs';
import { styleSheet } from '@/common/styles/styleSheet';
import { type ActionSheetOption, KebabMenu } from '@/kit/lists/KebabMenu';
import { ProfilePicture } from '@/kit/media/ProfilePicture';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import { useHasLargeLetters } from '@/kit/useHasLargeLetters';
import type { ChapterOfPost } from '@/model/studentGroups/feedPosts';
import { CommentThreadContext } from '@/ui/comments/CommentThreadContext';
import { type CommentSlots, withCommentSendBox } from '@/ui/comments/withCommentSendBox';

interface SharingPostProps extends CommentSlots {
  icon: GlyphName<'MaterialCommunityIcons'>;
  /** What the post is: "Material:", or "2 trechos destacados". */
  label: string;
  title?: string | null;
  authors: readonly { name: string; profilePictureURI?: string | null }[];
  date?: Date;
  /** Whether the post was changed after it was written. */
  updated?: boolean;
  chapter?: ChapterOfPost;
  onChapterPress(chapterId: string): void;
  actionMenuOptions?: readonly ActionSheetOption[];
  disabled?: boolean;
  children: ReactNode;
}

const pictureSize = 32;

/** A post on the wall of a class, with its kind, authors, date and chapter. */
export function SharingPost(props: SharingPostProps) {
  const { icon, label, title, authors, date, updated, chapter, actionMenuOptions, sendCommentBox } = props;
  const { readOnly } = useContext(CommentThreadContext);
  const hasLargeLetters = useHasLargeLetters();
  return (
    <View style={styles.card} testID="sharing-post">
      {props.feedbackNotification}
      <View style={styles.row}>
        <MaterialCommunityIcons color={colors.NEUTRAL_XDARK} name={icon} size={20} />
        <Text style={styles.title}>
          <Text style={styles.label}>{label}</Text>
          {!!title && ` ${title}`}
        </Text>
        {actionMenuOptions && !readOnly && <KebabMenu disabled={props.disabled} options={actionMenuOptions} />}
      </View>
      <Separator />
      <View style={[styles.row, styles.wrapping]}>
        <View style={styles.row}>
          {authors.map(({ name, profilePictureURI }, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: two may have one name
            <View key={index} style={index > 0 && styles.overlapping}>
              <ProfilePicture
                borderWidth={1}
                memberName={name}
                pictureSize={pictureSize}
                pictureURI={profilePictureURI}
              />
            </View>
          ))}
        </View>
        <View style={styles.facts}>
          <Text numberOfLines={1} style={styles.names}>
            {authors.map(({ name }) => name).join(', ')}
          </Text>
          <Text style={styles.date}>
            {getPostDate(date)}
            {updated && <Text style={styles.edited}> (editado)</Text>}
          </Text>
        </View>
        {chapter && (
          <View style={[styles.chapter, hasLargeLetters && styles.ownLine]}>
            <NativeTouchable onPress={() => props.onChapterPress(chapter.id)}>
              <View style={styles.link}>
                <MaterialCommunityIcons color={colors.BLUE_TWO} name="book-open" size={16} />
                <Text numberOfLines={1} style={styles.linkText}>
                  {chapter.title}
                </Text>
              </View>
            </NativeTouchable>
          </View>
        )}
      </View>
      {props.children}
      {sendCommentBox}
    </View>
  );
}

const Separator = () => <View style={styles.separator} />;

export const SharingPostWithCommentBox = withCommentSendBox(SharingPost);

const styles = styleSheet.create({
  card: {
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    borderColor: colors.NEUTRAL_LIGHT,
    borderRadius: 8,
    borderWidth: 1,
    gap: 12,
    padding: 16,
  },
  row: { alignItems: 'center', flexDirection: 'row', gap: 8 },
  // Without `minWidth`, a browser gives a pasted address the room of the menu beside it.
  title: { color: colors.NEUTRAL_XXDARK, flex: 1, fontFamily: 'Lato-Regular', fontSize: 16, minWidth: 0 },
  label: { fontFamily: 'Lato-Bold' },
  separator: { alignSelf: 'center', backgroundColor: colors.NEUTRAL_MEDIUM, height: 1, width: '96%' },
  // Covers half of the previous author's picture: 16 is half a picture's width, and 8 the gap between two.
  overlapping: { marginLeft: -16 - 8 },
  wrapping: { flexWrap: 'wrap' },
  ownLine: { flexBasis: '100%' },
  facts: { flex: 1 },
  names: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 14 },
  date: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', fontSize: 14 },
  edited: { fontFamily: 'Lato-Italic' },
  chapter: { borderLeftColor: colors.NEUTRAL_MEDIUM, borderLeftWidth: 1, flex: 1, paddingLeft: 8 },
  link: { alignItems: 'center', flexDirection: 'row', gap: 8, minHeight: 32 },
  linkText: { color: colors.BLUE_TWO, flexShrink: 1, fontFamily: 'Lato-Regular', fontSize: 14 },
});
