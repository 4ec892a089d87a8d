import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { Spinner } from '../feedback/Spinner';
import { NativeTouchable } from '../touch/NativeTouchable';
import { GradientChip } from './GradientChip';

type SubmitButtonProps = {
  /** From left to right. */
  buttonColors?: readonly string[];
  width?: number | 'auto';
  height?: number;
  disabled?: boolean;
  loading?: boolean;
  spinnerColor?: string;
  buttonAction?: () => void;
  extraStyle?: StyleProp<ViewStyle>;
  extraSpinnerStyle?: StyleProp<ViewStyle>;
  testID?: string;
  children?: ReactNode;
};

const brandGradient = [colors.VANTEL_PINK, colors.VANTEL_ORANGE];

/** The large pill that sends a form. */
export const SubmitButton = ({
  buttonColors = brandGradient,
  width = layoutConstants.SUBMIT_BUTTON_WIDTH,
  height = 44,
  disabled = false,
  loading = false,
  spinnerColor = colors.VANTEL_ORANGE,
  buttonAction,
  extraStyle,
  extraSpinnerStyle,
  testID,
  children,
}: SubmitButtonProps) => (
  <View style={styles.column}>
    {loading ? (
      <View style={{ height }}>
        <Spinner color={spinnerColor} style={[styles.spinner, extraSpinnerStyle]} />
      </View>
    ) : (
      <GradientChip
        colors={buttonColors}
        width={width}
        height={height}
        extraStyle={[disabled && styles.disabled, extraStyle]}
      >
        <NativeTouchable disabled={disabled} onPress={buttonAction} testID={testID}>
          <View style={[styles.content, { minHeight: height, width: width === 'auto' ? '100%' : width }]}>
            {children}
          </View>
        </NativeTouchable>
      </GradientChip>
    )}
  </View>
);

const styles = styleSheet.create({
  column: { alignItems: 'center' },
  spinner: { backgroundColor: colors.TRANSPARENT, padding: 20 },
  disabled: { opacity: 0.5 },
  content: { alignItems: 'center', flexDirection: 'row', justifyContent: 'center' },
});
