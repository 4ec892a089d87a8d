/*
 * Draws two small counters for the preview of a page, each a number with an icon; both are
 * memoized, so they are drawn again only when a prop changes.
 */
import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { memo } from 'react';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';

interface HelpedMeIndicatorProps {
  primaryColor: string;
  /** The page has helped this reader. */
  hasHelpedMe?: boolean;
  helpedMeCount?: number;
}

/** How many readers a page has helped. */
export const HelpedMeIndicator = memo(function HelpedMeIndicator({
  primaryColor,
  hasHelpedMe = false,
  helpedMeCount = 0,
}: HelpedMeIndicatorProps) {
  // Without votes the star stays, but the number goes. The comparison yields false, where a bare
  // `0 &&` would leave a 0 outside a `Text`, which React Native does not allow.
  return (
    <View style={styles.row} testID="helped-me-container">
      {helpedMeCount > 0 && <Text style={[styles.count, { color: primaryColor }]}>{helpedMeCount}</Text>}
      <MaterialIcons name={hasHelpedMe ? 'star' : 'star-border'} size={14} color={primaryColor} />
    </View>
  );
});

/** How many highlights lie on a page. */
export const HighlightsIndicator = memo(function HighlightsIndicator({
  primaryColor,
  highlightCount = 0,
}: {
  primaryColor: string;
  highlightCount?: number;
}) {
  // Unlike the star above, the bookmark disappears along with its number at zero.
  if (!highlightCount) return null;
  return (
    <View style={styles.row} testID="highlight-indicator-container">
      <Text style={styles.count}>{highlightCount}</Text>
      <MaterialIcons name="bookmark" size={17} color={primaryColor} style={styles.bookmark} />
    </View>
  );
});

const styles = styleSheet.create({
  row: { alignItems: 'center', flexDirection: 'row' },
  count: { color: colors.NEUTRAL_DARK, fontFamily: 'Lato-Bold', fontSize: 12, letterSpacing: -0.5 },
  bookmark: { top: 1 },
});
