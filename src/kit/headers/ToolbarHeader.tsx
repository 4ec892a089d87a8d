/*
 * Draws a bar whose middle slot takes the width that the two icon slots leave. Both icon slots are
 * drawn even without an icon, so a missing one doesn't let the content slide to the edge when the
 * bar is centred. `extraStyle` comes last and can override the alignment, colour and padding set
 * here.
 */
import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { isChromebook } from '@/common/styles/screenUtils';
import { styleSheet } from '@/common/styles/styleSheet';
import { Platform } from '@/platform/Platform';
import { getTopPadding } from './getTopPadding';

type ToolbarHeaderProps = {
  /** "center" also makes both side slots equally wide. */
  align?: ViewStyle['alignItems'];
  bgColor?: string;
  leftIcon?: ReactNode;
  rightIcon?: ReactNode;
  children?: ReactNode;
  extraStyle?: StyleProp<ViewStyle>;
};

/** A row of three slots: an icon, any content, an icon. */
export function ToolbarHeader({
  align = 'center',
  bgColor = '#fff',
  leftIcon,
  rightIcon,
  children,
  extraStyle,
}: ToolbarHeaderProps) {
  // Centred, each side is 130 wide but at most 32% of the bar: 124.8 on a bar of 390, the full 130
  // on one of 500. Otherwise the left slot is 43 wide and the right one fits its icon.
  const isCentered = align === 'center';
  // Android gets 8 points more above the row, except on a Chromebook.
  const paddingTop = getTopPadding() + (Platform.OS === 'android' && !isChromebook() ? 8 : 0);
  return (
    <View style={[styles.bar, { alignItems: align, backgroundColor: bgColor, paddingTop }, extraStyle]}>
      <View style={[styles.left, isCentered ? styles.side : { width: 43 }]}>{leftIcon}</View>
      <View style={styles.middle}>{children}</View>
      <View style={[styles.right, isCentered && styles.side]}>{rightIcon}</View>
    </View>
  );
}

const styles = styleSheet.create({
  bar: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    paddingBottom: 11,
    android: { paddingBottom: 8 },
  },
  left: { alignItems: 'flex-start' },
  /** Leaves the title a third of a narrow screen. */
  side: { maxWidth: '32%', width: 130 },
  middle: { flex: 1 },
  right: { alignItems: 'flex-end' },
});
