/*
 * Sets up a ToolbarHeader for use above pages: transparent and aligned to the start unless told
 * otherwise, with the children in a row of their own. Both icons pass through untouched in
 * `icons`.
 */
import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { useIsBigScreen } from '../contexts/OrientationContext';
import { ToolbarHeader } from './ToolbarHeader';

type CarouselHeaderProps = {
  leftIcon?: ReactNode;
  rightIcon?: ReactNode;
  /** The title area: a row. */
  children?: ReactNode;
  /** "center" makes both side slots equally wide. */
  align?: 'flex-start' | 'center';
  bgColor?: string;
  containerStyle?: StyleProp<ViewStyle>;
  contentStyle?: StyleProp<ViewStyle>;
};

/** The bar above a carousel of pages. */
export function CarouselHeader({
  align = 'flex-start',
  bgColor = colors.TRANSPARENT,
  containerStyle,
  contentStyle,
  children,
  ...icons
}: CarouselHeaderProps) {
  const isBig = useIsBigScreen();
  return (
    <ToolbarHeader
      {...icons}
      align={align}
      bgColor={bgColor}
      extraStyle={[styles.bar, isBig && styles.bigBar, containerStyle]}
    >
      <View style={[styles.content, contentStyle]}>{children}</View>
    </ToolbarHeader>
  );
}

/**
 * `bar` reaches ToolbarHeader as an extra style, which comes after the `alignItems` made from
 * `align` and overrides it. The slots are therefore centred vertically in either case, and `align`
 * changes just the widths of the side slots.
 */
const styles = styleSheet.create({
  bar: { alignItems: 'center' },
  bigBar: { paddingHorizontal: 21 },
  content: { alignItems: 'center', flexDirection: 'row' },
});
