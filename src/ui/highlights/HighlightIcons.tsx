import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { View } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import { hasComment, hasHashtags } from '@/model/highlights/describeHighlight';
import type { ChapterHighlight } from '@/model/models/ChapterHighlight';

interface HighlightIconsProps {
  highlights: readonly ChapterHighlight[];
  primaryColor: string;
}

/** Whether the reader has written hashtags or a comment on a paragraph. */
export function HighlightIcons({ highlights, primaryColor }: HighlightIconsProps) {
  const areTagged = highlights.some(hasHashtags);
  const areCommented = highlights.some(hasComment);
  if (!areTagged && !areCommented) return null;
  const names = [areTagged && 'hashtags', areCommented && 'comentário'].filter(Boolean);
  return (
    <View accessible accessibilityLabel={`Você escreveu aqui: ${names.join(' e ')}`} style={styles.row}>
      {areTagged && <MaterialCommunityIcons name="pound-box" size={20} color={primaryColor} testID="hashtag-icon" />}
      {areCommented && <MaterialCommunityIcons name="comment" size={20} color={primaryColor} testID="chat-icon" />}
    </View>
  );
}

const styles = styleSheet.create({
  row: { alignItems: 'flex-end', flexDirection: 'row', gap: 8, height: 26 },
});
