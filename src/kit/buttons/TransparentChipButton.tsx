import type { ReactNode } from 'react';
import { type StyleProp, Text, View, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { StyledTouchable } from '../touch/StyledTouchable';

type TransparentChipButtonProps = {
  text?: string;
  icon?: ReactNode;
  height?: number;
  withBorder?: boolean;
  opacity?: number;
  activeOpacity?: number;
  /** Of the row that holds the icon and the text. */
  extraStyle?: StyleProp<ViewStyle>;
  onPress?: () => void;
  accessibilityLabel?: string;
  testID?: string;
};

/** An outlined white pill for coloured backgrounds. */
export const TransparentChipButton = ({
  text,
  icon,
  height = 28,
  withBorder = true,
  opacity = 1,
  activeOpacity = 0.2,
  extraStyle,
  onPress,
  accessibilityLabel,
  testID = 'transparent-chip-btn',
}: TransparentChipButtonProps) => (
  <StyledTouchable
    accessibilityLabel={accessibilityLabel}
    activeOpacity={activeOpacity}
    onPress={onPress}
    testID={testID}
    style={[
      styles.chip,
      {
        borderColor: withBorder ? colors.NEUTRAL_LIGHTEST : colors.TRANSPARENT,
        borderRadius: height / 2,
        height,
        opacity,
        paddingHorizontal: height / 2 + 2,
      },
    ]}
  >
    <View style={[styles.content, extraStyle]}>
      {icon}
      {!!text && <Text style={[styles.text, !!icon && styles.besideIcon]}>{text}</Text>}
    </View>
  </StyledTouchable>
);

const styles = styleSheet.create({
  chip: { alignItems: 'center', borderWidth: 1, flexDirection: 'row', justifyContent: 'center' },
  content: { alignItems: 'center', flexDirection: 'row', justifyContent: 'center' },
  text: {
    color: colors.NEUTRAL_LIGHTEST,
    fontFamily: 'Lato-Bold',
    fontSize: 12,
    letterSpacing: -0.4,
    lineHeight: 14,
    textAlign: 'right',
    textTransform: 'uppercase',
  },
  besideIcon: { marginLeft: 8 },
});
