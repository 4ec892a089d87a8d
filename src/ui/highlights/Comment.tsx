import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { type StyleProp, Text, View, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { type ActionSheetOption, KebabMenu } from '@/kit/lists/KebabMenu';
import { getActionText, hasComment, hasHashtags } from '@/model/highlights/describeHighlight';
import type { ChapterHighlight } from '@/model/models/ChapterHighlight';
import { ActionAuthorAndTimestampIndicator, type HighlightAuthor } from './ActionAuthorAndTimestampIndicator';
import { confirmDeleteIfHighlightHasContent } from './confirmDeleteIfHighlightHasContent';
import { HashtagsIndicator } from './HashtagsIndicator';
import { PrivacyIndicator } from './PrivacyIndicator';

interface CommentProps {
  highlight: ChapterHighlight;
  author?: HighlightAuthor;
  isMine: boolean;
  isSelected?: boolean;
  mayShowPrivacyInformation?: boolean;
  /** Leaves room for the menu at the side. Only the reader's own highlights have one. */
  mayShowMoreOptionsButton: boolean;
  onEditingPress?: (highlight: ChapterHighlight) => void;
  onDeletePress?: (highlight: ChapterHighlight) => void;
  primaryColor: string;
  style?: StyleProp<ViewStyle>;
}

/** One reader's highlight in a paragraph, with its note and hashtags, if there are any. */
export function Comment({ highlight, isMine, isSelected, mayShowMoreOptionsButton, style, ...props }: CommentProps) {
  const { author, mayShowPrivacyInformation, onEditingPress, onDeletePress, primaryColor } = props;
  const isBare = !hasComment(highlight) && !hasHashtags(highlight);
  const options: ActionSheetOption[] = [];
  if (onEditingPress) {
    options.push({ key: 'edit', text: 'Editar destaque', iconName: 'edit', onPress: () => onEditingPress(highlight) });
  }
  if (onDeletePress) {
    const onPress = () => confirmDeleteIfHighlightHasContent({ highlight, onDeletionConfirmed: onDeletePress });
    options.push({ key: 'delete', text: 'Excluir destaque', iconName: 'delete', onPress });
  }
  return (
    <View style={[styles.comment, isSelected && styles.selected, style]}>
      <View style={styles.content}>
        {!isMine && (
          <ActionAuthorAndTimestampIndicator
            author={author}
            actionText={getActionText(highlight)}
            timestamp={highlight.updatedAt}
            style={!isBare && styles.author}
          />
        )}
        {isMine && mayShowPrivacyInformation && (
          <PrivacyIndicator
            isShared={highlight.shared}
            primaryColor={primaryColor}
            style={mayShowMoreOptionsButton && styles.underMenu}
          />
        )}
        <HashtagsIndicator hashtags={highlight.hashtags} primaryColor={primaryColor} />
        {hasComment(highlight) && <Text style={styles.text}>{highlight.comment}</Text>}
        {isMine && isBare && (
          <View style={styles.bare}>
            <MaterialCommunityIcons name="book-minus" size={16} color={colors.NEUTRAL_DARK} />
            <Text style={styles.bareText}>Você destacou este trecho</Text>
          </View>
        )}
      </View>
      {mayShowMoreOptionsButton && (
        <View style={styles.menu}>{isMine && options.length > 0 && <KebabMenu options={options} />}</View>
      )}
    </View>
  );
}

const styles = styleSheet.create({
  comment: { backgroundColor: colors.NEUTRAL_XLIGHT, flexDirection: 'row', padding: 14 },
  selected: { backgroundColor: colors.NEUTRAL_LIGHTEST },
  content: { flex: 1 },
  author: { marginBottom: 16 },
  underMenu: { marginRight: -14 },
  text: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 14, lineHeight: 22 },
  bare: { alignItems: 'center', flexDirection: 'row', gap: 6 },
  bareText: { color: colors.NEUTRAL_DARK, flexShrink: 1, fontFamily: 'Lato-Italic', fontSize: 13 },
  menu: { alignItems: 'flex-end', marginRight: -8, marginTop: -8, minWidth: 36 },
});
