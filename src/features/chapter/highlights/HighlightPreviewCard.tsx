/*
 * Draws one paragraph with its highlights above the balloon with their comments. The card number
 * decides how the text appears: with null there is no page title, and the body is told that the
 * text is gone. The handlers are optional, and those present decide whether the card can be
 * pressed and whether the balloon offers a menu.
 */
import { Text, View } from 'react-native';
import { padDigits } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { dropShadow } from '@/common/styles/dropShadow';
import { styleSheet } from '@/common/styles/styleSheet';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import type { ChapterHighlight } from '@/model/models/ChapterHighlight';
import type { Paragraph } from '@/model/records/chapter';
import { CommentsBalloon } from '@/ui/highlights/CommentsBalloon';
import { HighlightPreviewBody } from './HighlightPreviewBody';

export interface HighlightPreviewCardProps {
  /** Null for a text that the chapter no longer has. */
  cardNumber: number | null;
  highlightable: Pick<Paragraph, 'content'>;
  highlights: ChapterHighlight[];
  primaryColor: string;
  /**
   * Goes to the balloon as well as to the whole card. Without it the card is drawn with no
   * touchable around it.
   */
  onPress?(): void;
  onEditPress?(highlight: ChapterHighlight): void;
  onDeletePress?(highlight: ChapterHighlight): void;
}

/**
 * Takes the remaining props as a group, so that the handlers can be checked for presence further
 * down.
 */
export function HighlightPreviewCard({ cardNumber, highlightable, highlights, ...props }: HighlightPreviewCardProps) {
  const { primaryColor, onPress, onEditPress, onDeletePress } = props;
  // Built once for both returns below, so that the card looks the same with and without a
  // touchable. The menu needs just one of the two handlers: a text that is gone comes with
  // onDeletePress alone, and its highlights still get a menu.
  const card = (
    <View style={styles.card} testID="highlight-preview">
      <View style={styles.preview}>
        {cardNumber !== null && <Text style={styles.page}>{`Página ${padDigits(cardNumber, 2)}`}</Text>}
        <HighlightPreviewBody
          content={highlightable.content}
          highlights={highlights}
          isAvailable={cardNumber !== null}
          primaryColor={primaryColor}
        />
      </View>
      <CommentsBalloon
        alwaysShowArrow
        highlights={highlights}
        onBalloonPress={onPress}
        onDeletePress={onDeletePress}
        onEditingPress={onEditPress}
        primaryColor={primaryColor}
        showMoreOptions={Boolean(onDeletePress || onEditPress)}
      />
    </View>
  );
  // As one element the card would hide its menus from a screen reader.
  return onPress ? (
    <NativeTouchable accessible={false} onPress={onPress}>
      {card}
    </NativeTouchable>
  ) : (
    card
  );
}
HighlightPreviewCard.displayName = 'HighlightPreviewCard';

/**
 * The bottom border of the preview separates the text from the balloon.
 */
const styles = styleSheet.create({
  card: {
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    borderRadius: 5,
    marginBottom: 15,
    ...dropShadow({ opacity: 0.15, radius: 3 }),
  },
  preview: { borderBottomColor: colors.NEUTRAL_LIGHT, borderBottomWidth: 1, padding: 15 },
  page: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-BoldItalic', fontSize: 13, marginBottom: 12 },
});
