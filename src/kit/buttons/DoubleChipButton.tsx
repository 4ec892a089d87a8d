import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { isBigScreen } from '@/common/styles/screenUtils';
import { styleSheet } from '@/common/styles/styleSheet';
import { GradientChipButton } from './GradientChipButton';

type DoubleChipButtonProps = {
  color: string;
  mainButtonContent: ReactNode;
  secondaryButtonContent: ReactNode;
  onMainButtonPress?: () => void;
  onSecondaryButtonPress?: () => void;
  mainButtonDisabled?: boolean;
  secondaryButtonDisabled?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
};

/** Two pills side by side: a white one, and a coloured one for the main action. */
export function DoubleChipButton({
  color,
  mainButtonContent,
  secondaryButtonContent,
  onMainButtonPress,
  onSecondaryButtonPress,
  mainButtonDisabled = false,
  secondaryButtonDisabled = false,
  containerStyle,
}: DoubleChipButtonProps) {
  const gap = isBigScreen() ? 8 : 4;
  return (
    <View style={[styles.row, containerStyle]}>
      <View style={[styles.secondary, { marginRight: gap }]}>
        <GradientChipButton
          colors={[colors.NEUTRAL_LIGHTEST, colors.NEUTRAL_LIGHTEST]}
          width="auto"
          disabled={secondaryButtonDisabled}
          onPress={onSecondaryButtonPress}
          extraStyle={[styles.stretched, styles.raised, { borderColor: color }]}
        >
          {secondaryButtonContent}
        </GradientChipButton>
      </View>
      <View style={[styles.main, { marginLeft: gap }]}>
        <GradientChipButton
          colors={[color, color]}
          width="auto"
          disabled={mainButtonDisabled}
          onPress={onMainButtonPress}
          extraStyle={styles.stretched}
        >
          {mainButtonContent}
        </GradientChipButton>
      </View>
    </View>
  );
}

const styles = styleSheet.create({
  row: { flexDirection: 'row' },
  secondary: { flexGrow: 1, alignItems: 'stretch' },
  main: { flexGrow: 2, alignItems: 'stretch' },
  stretched: { alignSelf: 'stretch' },
  raised: {
    android: { elevation: 2, borderWidth: 1 },
    ios: {
      shadowColor: colors.NEUTRAL_DARKEST,
      shadowRadius: 3,
      shadowOpacity: 0.27,
      shadowOffset: { width: 0, height: 0 },
    },
  },
});
