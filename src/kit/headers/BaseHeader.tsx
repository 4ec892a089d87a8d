/*
 * Draws the coloured bar that the content of a header sits in, with the top padding that
 * `getTopPadding` gives. The segment from the context decides the spacing: "initial" puts 32
 * points outside the bar at either side, so on a screen 390 wide the coloured part is 326 wide,
 * and 16 points above and below the content.
 */
import { type ReactNode, useContext } from 'react';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { dropShadow } from '@/common/styles/dropShadow';
import { styleSheet } from '@/common/styles/styleSheet';
import { SegmentContext } from '../contexts/SegmentContext';
import { getTopPadding } from './getTopPadding';

type BaseHeaderProps = { bgColor?: string; withBottomBorder?: boolean; children?: ReactNode };

/** The bar of a screen, below the status bar. For young pupils it has room at both sides, and no shadow. */
export function BaseHeader({ bgColor = colors.NEUTRAL_LIGHTEST, withBottomBorder = false, children }: BaseHeaderProps) {
  // Also holds back the shadow, which otherwise comes along with the bottom border and never
  // without it.
  const isInitial = useContext(SegmentContext) === 'initial';
  return (
    <View style={isInitial && styles.inset}>
      <View
        style={[
          styles.bar,
          { backgroundColor: bgColor, paddingTop: getTopPadding() },
          withBottomBorder && styles.border,
          withBottomBorder && !isInitial && styles.shadow,
        ]}
      >
        <View style={isInitial && styles.airy}>{children}</View>
      </View>
    </View>
  );
}

/**
 * Kept in a constant because it is used twice: spread as it is, and again for the web, which takes
 * the iOS values.
 */
const shadow = dropShadow();
const styles = styleSheet.create({
  inset: { paddingHorizontal: 32 },
  airy: { paddingVertical: 16 },
  bar: { paddingBottom: 11, android: { paddingBottom: 8 } },
  border: { borderBottomColor: colors.NEUTRAL_LIGHT, borderBottomWidth: 1 },
  shadow: { ...shadow, web: shadow.ios },
});
