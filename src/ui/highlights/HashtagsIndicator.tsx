import { type StyleProp, Text, View, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { Hashtag } from './Hashtag';

interface HashtagsIndicatorProps {
  hashtags: readonly string[];
  primaryColor?: string;
  /** Shows only the first hashtag, and how many more there are. */
  ellipsize?: boolean;
  extraContainerStyle?: StyleProp<ViewStyle>;
}

export function HashtagsIndicator({
  hashtags,
  primaryColor,
  ellipsize = false,
  extraContainerStyle,
}: HashtagsIndicatorProps) {
  if (hashtags.length === 0) return null;
  const shown = ellipsize ? hashtags.slice(0, 1) : [...new Set(hashtags)];
  return (
    <View style={[styles.row, !ellipsize && styles.wrapping, extraContainerStyle]} testID="hashtags-container">
      {shown.map((label) => (
        <Hashtag key={label} readOnly label={label} hashtagContainerStyle={{ backgroundColor: primaryColor }} />
      ))}
      {ellipsize && hashtags.length > 1 && (
        <View style={styles.counter}>
          <Text style={styles.count}>{`+ ${hashtags.length - 1}`}</Text>
        </View>
      )}
    </View>
  );
}

const styles = styleSheet.create({
  row: { flexDirection: 'row' },
  wrapping: { flexWrap: 'wrap' },
  counter: {
    alignItems: 'center',
    alignSelf: 'flex-start',
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    borderColor: colors.NEUTRAL_MEDIUM,
    borderRadius: 3,
    borderWidth: 1,
    justifyContent: 'center',
    minHeight: 22,
    paddingHorizontal: 4,
  },
  count: { color: colors.NEUTRAL_DARK, fontFamily: 'Lato-Bold', fontSize: 12 },
});
