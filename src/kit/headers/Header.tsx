/*
 * Lays out a title between two optional side slots, inside a BaseHeader that brings the colour,
 * the border and the top padding. The alignment decides more than the text: a centred header
 * reserves equal least widths at both sides, while a left-aligned one gives an absent slot no room
 * at all.
 */
import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { Platform } from '@/platform/Platform';
import { useSegmentFont } from '../contexts/SegmentContext';
import { useHasLargeLetters } from '../useHasLargeLetters';
import { BaseHeader } from './BaseHeader';

type HeaderProps = {
  /** A text becomes the title; anything else is drawn as it is. */
  children?: ReactNode;
  leftComponent?: ReactNode;
  rightComponent?: ReactNode;
  align?: 'left' | 'center';
  /** Least width of the side slots. */
  actionsSize?: number | 'large';
  textColor?: string;
  bgColor?: string;
  withBottomBorder?: boolean;
};

/**
 * Returns a number as it is, even 0. "large" gives 110; a missing size, NaN or any other text
 * gives 43.
 */
export function getActionWidth(size?: number | string): number {
  if (typeof size === 'number' && !Number.isNaN(size)) return size;
  return size === 'large' ? 110 : 43;
}

/** The usual header of a screen. */
export function Header({
  children,
  leftComponent,
  rightComponent,
  align = Platform.OS === 'android' ? 'left' : 'center',
  actionsSize,
  textColor = colors.NEUTRAL_DARKEST,
  bgColor,
  withBottomBorder,
}: HeaderProps) {
  const fontFamily = useSegmentFont('Bold');
  const minWidth = getActionWidth(actionsSize);
  // A title in large letters may take a second line before it is cut off.
  const hasLargeLetters = useHasLargeLetters();
  // With a button on one side only, an empty slot on the other side keeps the title in the middle.
  const isBalanced = align === 'center' && !!(leftComponent || rightComponent);
  // Centred with one button and the default size, both slots are at least 43 wide, which leaves
  // 304 of 390 points for the middle. These are least widths: a wider button at one side still
  // moves the title off centre. Aligned left, the right slot is just as wide as its content.
  return (
    <BaseHeader bgColor={bgColor} withBottomBorder={withBottomBorder}>
      <View style={styles.row}>
        {(!!leftComponent || isBalanced) && <View style={[styles.action, { minWidth }]}>{leftComponent}</View>}
        <View
          style={[
            styles.content,
            { alignItems: align === 'left' ? 'flex-start' : align },
            align === 'left' && !leftComponent && styles.withoutLeft,
          ]}
        >
          {typeof children === 'string' ? (
            <Text
              maxFontSizeMultiplier={1.3}
              numberOfLines={hasLargeLetters ? 2 : 1}
              style={[styles.title, { color: textColor, fontFamily, textAlign: align }]}
            >
              {children}
            </Text>
          ) : (
            children
          )}
        </View>
        {(!!rightComponent || isBalanced) && (
          <View style={[styles.action, styles.right, align === 'center' && { minWidth }]}>{rightComponent}</View>
        )}
      </View>
    </BaseHeader>
  );
}

/**
 * `withoutLeft` sets the left side alone, which wins over the horizontal padding of `content`: a
 * title without a left button starts at 16 instead of 5.
 */
const styles = styleSheet.create({
  row: { alignItems: 'center', flexDirection: 'row', justifyContent: 'space-between' },
  action: { flexGrow: 0, flexShrink: 0 },
  right: { alignItems: 'flex-end' },
  content: { flex: 1, paddingHorizontal: 5 },
  withoutLeft: { paddingLeft: 16 },
  title: { fontSize: 17 },
});
