import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { NativeTouchable } from '../touch/NativeTouchable';
import { GradientChip } from './GradientChip';

export type GradientChipButtonProps = {
  colors: readonly string[];
  /** The button ignores presses, but looks the same. */
  disabled?: boolean;
  extraStyle?: StyleProp<ViewStyle>;
  height?: number;
  width?: number | 'auto';
  onPress?: () => void;
  accessibilityLabel?: string;
  testID?: string;
  children?: ReactNode;
};

export const GradientChipButton = ({
  colors,
  disabled = false,
  extraStyle,
  height = 40,
  width = layoutConstants.SUBMIT_BUTTON_WIDTH,
  onPress,
  accessibilityLabel,
  testID = 'gradient-chip-btn',
  children,
}: GradientChipButtonProps) => (
  // This view may be wider than the pill. Touches beside the pill go through it to whatever lies behind.
  <View pointerEvents="box-none" style={width !== 'auto' && styles.holder}>
    <NativeTouchable
      accessibilityLabel={accessibilityLabel}
      activeOpacity={0.8}
      disabled={disabled}
      onPress={onPress}
      testID={testID}
    >
      <View>
        <GradientChip colors={colors} width={width} height={height} extraStyle={[styles.content, extraStyle]}>
          {children}
        </GradientChip>
      </View>
    </NativeTouchable>
  </View>
);

const styles = styleSheet.create({
  holder: { alignItems: 'center' },
  content: { flexDirection: 'row', alignItems: 'center', alignSelf: 'center' },
});
