import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';

type ChipProps = {
  backgroundColor?: string;
  /** With one line of text. With more the chip grows. */
  height?: number;
  /** Grows the chip with larger texts; a scale below 1 never shrinks it. */
  scale?: number;
  width?: number | 'auto';
  style?: StyleProp<ViewStyle>;
  testID?: string;
  children?: ReactNode;
};

/** A rounded box for a tag or a count, or a disc behind an icon. */
export function Chip({
  backgroundColor = colors.RED,
  height: plainHeight = 20,
  scale = 1,
  width = 90,
  style,
  testID,
  children,
}: ChipProps) {
  const height = Math.max(plainHeight, plainHeight * scale);
  const across = width === 'auto' ? { paddingHorizontal: height / 2 + 2 } : { width };
  return (
    <View
      testID={testID}
      style={[styles.chip, { backgroundColor, borderRadius: height / 2, minHeight: height }, across, style]}
    >
      {children}
    </View>
  );
}

const styles = styleSheet.create({ chip: { alignItems: 'center', justifyContent: 'center' } });
