import { partition } from 'es-toolkit';
import { type LayoutChangeEvent, type StyleProp, View, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import type { ChapterHighlight } from '@/model/models/ChapterHighlight';
import { Comment } from './Comment';
import { type HighlightReader, useHighlightReader } from './useHighlightReader';

interface CommentsBalloonProps {
  /** Of one paragraph. */
  highlights: readonly ChapterHighlight[];
  primaryColor: string;
  alwaysShowArrow?: boolean;
  arrowDirection?: 'up' | 'left';
  isSelected?: boolean;
  showMoreOptions?: boolean;
  onBalloonPress?: () => void;
  onEditingPress?: (highlight: ChapterHighlight) => void;
  onDeletePress?: (highlight: ChapterHighlight) => void;
  onLayout?: (event: LayoutChangeEvent) => void;
  style?: StyleProp<ViewStyle>;
}

/** What readers wrote on a paragraph. Most paragraphs have no highlights, and need not watch the store. */
export const CommentsBalloon = (props: CommentsBalloonProps) =>
  props.highlights.length > 0 ? <ConnectedBalloon {...props} /> : null;

const ConnectedBalloon = (props: CommentsBalloonProps) => <Balloon {...props} {...useHighlightReader()} />;

export function Balloon({
  highlights,
  primaryColor,
  alwaysShowArrow = false,
  arrowDirection = 'up',
  isSelected = false,
  showMoreOptions = false,
  onBalloonPress,
  onEditingPress,
  onDeletePress,
  onLayout,
  style,
  getAuthor,
  isHighlightMine,
  mayShowPrivacyInformation,
}: CommentsBalloonProps & HighlightReader) {
  const hasArrow = isSelected || alwaysShowArrow;
  const isBeside = hasArrow && arrowDirection === 'left';
  const ordered = partition(highlights, isHighlightMine).flat();
  const comments = (
    <View>
      {ordered.map((highlight, index) => (
        <Comment
          key={highlight.id}
          highlight={highlight}
          author={getAuthor(highlight)}
          isMine={isHighlightMine(highlight)}
          isSelected={isSelected}
          mayShowPrivacyInformation={mayShowPrivacyInformation}
          mayShowMoreOptionsButton={showMoreOptions}
          onEditingPress={onEditingPress}
          onDeletePress={onDeletePress}
          primaryColor={primaryColor}
          style={[index === 0 ? styles.first : styles.further, index === ordered.length - 1 && styles.last]}
        />
      ))}
    </View>
  );
  return (
    <View
      onLayout={onLayout}
      style={[isSelected && styles.selected, isBeside && styles.beside, !hasArrow && styles.indented, style]}
      testID="comment-balloon"
    >
      {hasArrow && <View style={isBeside ? styles.leftArrow : styles.upArrow} />}
      <View style={isBeside && styles.grow}>
        {onBalloonPress ? (
          // As one element it would hide its menus from a screen reader.
          <NativeTouchable accessible={!showMoreOptions} onPress={onBalloonPress}>
            {comments}
          </NativeTouchable>
        ) : (
          comments
        )}
      </View>
    </View>
  );
}

const arrow = { borderColor: 'transparent', borderWidth: 8, height: 0, width: 0 };

const styles = styleSheet.create({
  selected: { marginRight: 9 },
  beside: { flexDirection: 'row', overflow: 'hidden' },
  indented: { marginLeft: 17 },
  grow: { flex: 1 },
  upArrow: { ...arrow, borderBottomColor: colors.NEUTRAL_XLIGHT, borderTopWidth: 0, marginLeft: 15 },
  leftArrow: { ...arrow, borderLeftWidth: 0, borderRightColor: colors.NEUTRAL_XLIGHT, marginTop: 15 },
  first: { borderTopLeftRadius: 5, borderTopRightRadius: 5 },
  further: { borderTopColor: colors.NEUTRAL_LIGHT, borderTopWidth: 1 },
  last: { borderBottomLeftRadius: 5, borderBottomRightRadius: 5 },
});
