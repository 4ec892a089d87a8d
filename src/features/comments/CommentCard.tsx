/*
 * Draws one comment with its author, picture and date, and lets the parent run its deletion. The
 * card keeps no deletion state: the menu reports the comment's id, the parent hands back a step,
 * and the step puts a question over the comment. Confirming or cancelling goes to the parent
 * again, which may change the step to show a spinner instead of the buttons. A comment that is
 * already deleted gets a plain card with none of this.
 */
import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { memo } from 'react';
import { Text, View } from 'react-native';
import { getCalendarText } from '@/common/dateUtils';
import { colors, hexToRGBA } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { GrayBorderedCard } from '@/kit/cards/GrayBorderedCard';
import { LiveText } from '@/kit/feedback/LiveText';
import { BaseSpinner } from '@/kit/feedback/Spinner';
import { KebabMenu } from '@/kit/lists/KebabMenu';
import { ProfilePicture } from '@/kit/media/ProfilePicture';
import { useLineInView } from '@/kit/typing/useLineInView';
import type { CommentData } from '@/model/records/materials';
import type { DeletionStep } from './useCommentDeletion';

interface CommentCardProps {
  comment: CommentData;
  /**
   * Null on a card that is not the chosen one. The step 'deleting' shows the spinner, and any
   * other step shows the question.
   */
  deletion: DeletionStep | null;
  /**
   * The parent sets this on the other cards too, so that no second question opens beside the
   * first.
   */
  isMenuDisabled: boolean;
  /** Without it there is no menu. */
  onDelete?(commentId: string): void;
  /**
   * Carries no id, unlike onDelete: the parent has to remember which comment was chosen.
   */
  onDeleteConfirm(): void;
  onDeleteCancel(): void;
}

/**
 * The memo compares props by identity, so it spares a card only while the parent passes the same
 * comment and the same callbacks again.
 */
export const CommentCard = memo(function CommentCard(props: CommentCardProps) {
  const { comment, deletion, isMenuDisabled, onDelete } = props;
  return (
    <GrayBorderedCard>
      <View style={styles.layers}>
        <View style={styles.comment}>
          <View style={styles.top}>
            <CommentCardHeader comment={comment} />
            {onDelete && (
              <KebabMenu
                disabled={isMenuDisabled}
                options={[
                  { key: 'delete', text: 'Excluir', iconName: 'delete', onPress: () => onDelete(comment.commentId) },
                ]}
              />
            )}
          </View>
          <Text style={styles.text}>{comment.text}</Text>
        </View>
        {deletion && <DeletionQuestion {...props} deletion={deletion} />}
      </View>
    </GrayBorderedCard>
  );
});

/**
 * A long name is cut to one line. The author's row takes only the width that the menu leaves, so
 * the menu keeps its place.
 */
const CommentCardHeader = ({ comment }: { comment: CommentData }) => (
  <View style={styles.author}>
    <ProfilePicture
      backgroundColor={colors.NEUTRAL_DARK}
      memberName={comment.authorName}
      pictureSize={40}
      pictureURI={comment.authorProfilePictureURI}
    />
    <View style={styles.names}>
      <Text numberOfLines={1} style={styles.name}>
        {comment.authorName}
      </Text>
      <View style={styles.date}>
        <MaterialIcons color={colors.NEUTRAL_XDARK} name="event" size={14} />
        <Text style={styles.when}>{getCalendarText(comment.createdAt)}</Text>
      </View>
    </View>
  </View>
);

type DeletionQuestionProps = Pick<CommentCardProps, 'onDeleteConfirm' | 'onDeleteCancel'> & { deletion: DeletionStep };

/** Lies over the comment. */
function DeletionQuestion({ deletion, onDeleteConfirm, onDeleteCancel }: DeletionQuestionProps) {
  const { area } = useLineInView(true);
  return (
    <View style={styles.layer}>
      <View {...area} style={styles.question}>
        {deletion === 'deleting' ? (
          <>
            <LiveText style={styles.asked}>Excluindo comentário...</LiveText>
            <BaseSpinner radius={8} />
          </>
        ) : (
          <>
            <LiveText style={styles.asked}>Deseja excluir o comentário?</LiveText>
            <ChipButton label="Excluir" onPress={onDeleteConfirm} type="BORDERED" />
            <ChipButton label="Cancelar" onPress={onDeleteCancel} type="TEXT_ONLY" />
          </>
        )}
      </View>
    </View>
  );
}

/**
 * Takes no props, so neither the author nor the text of the deleted comment can show here.
 */
export const DeletedCommentCard = () => (
  <GrayBorderedCard>
    <Text style={styles.deleted}>Comentário excluído</Text>
  </GrayBorderedCard>
);

/**
 * Spread into the comment's text and the question's, which keeps their font and line height equal.
 */
const text = { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 16, lineHeight: 24 };

/**
 * In the row the question would begin where the comment ends. On a card 300 wide that is at 300,
 * and the left margin of -100% brings it back to 0. It stays in the flow, so a question higher
 * than a short comment stretches the card; with an absolute position it would spill out.
 */
const styles = styleSheet.create({
  // The question lies over the comment. Both are as high as the higher one.
  layers: { flexDirection: 'row' },
  comment: { width: '100%' },
  layer: { backgroundColor: hexToRGBA(colors.NEUTRAL_XXLIGHT, 0.94), marginLeft: '-100%', width: '100%' },
  top: { alignItems: 'flex-start', flexDirection: 'row', justifyContent: 'space-between' },
  author: { alignItems: 'center', flexDirection: 'row', flex: 1, gap: 12 },
  names: { flex: 1, gap: 4 },
  name: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 14 },
  date: { alignItems: 'center', flexDirection: 'row', gap: 4 },
  when: { color: colors.NEUTRAL_XDARK, flexShrink: 1, fontFamily: 'Lato-Regular', fontSize: 14 },
  text: { ...text, marginTop: 12 },
  asked: { ...text, textAlign: 'center' },
  deleted: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Italic', fontSize: 16 },
  question: { alignItems: 'center', flexDirection: 'row', flexWrap: 'wrap', gap: 12, justifyContent: 'center' },
});
