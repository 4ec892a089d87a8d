import { memo } from 'react';
import { type StyleProp, Switch, Text, type TextStyle, View, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { Platform } from '@/platform/Platform';
import { NativeTouchable } from '../touch/NativeTouchable';

type SwitchSelectorProps = {
  value?: boolean;
  /** Called at a press on the switch or on its label. */
  onValueChange?: (value: boolean) => void;
  label?: string;
  /** For a switch whose texts stand elsewhere. */
  accessibilityLabel?: string;
  /** Of the off state. */
  leftColor?: string;
  /** Of the on state. */
  rightColor?: string;
  scale?: number;
  disabled?: boolean;
  containerStyles?: StyleProp<ViewStyle>;
  labelContainerStyles?: StyleProp<ViewStyle>;
  labelStyles?: StyleProp<TextStyle>;
};

export const SwitchSelector = memo(function SwitchSelector({
  value = false,
  onValueChange,
  label,
  accessibilityLabel = label,
  leftColor = colors.NEUTRAL_LIGHT,
  rightColor = colors.SUCCESS_GREEN,
  scale = 1,
  disabled,
  containerStyles,
  labelContainerStyles,
  labelStyles,
}: SwitchSelectorProps) {
  const color = value ? rightColor : leftColor;
  const labelColor = readableColors[color] ?? color;
  return (
    <View style={[styles.row, containerStyles]}>
      {!!label && (
        <NativeTouchable disabled={disabled} onPress={() => onValueChange?.(!value)}>
          <View style={[styles.labelBox, labelContainerStyles]}>
            <Text style={[styles.label, { color: labelColor }, labelStyles]}>{label}</Text>
          </View>
        </NativeTouchable>
      )}
      <Switch
        accessibilityLabel={accessibilityLabel}
        disabled={disabled}
        onValueChange={onValueChange}
        {...browserThumb}
        thumbColor={Platform.OS === 'android' ? colors.NEUTRAL_LIGHTEST : undefined}
        trackColor={{ false: leftColor, true: rightColor }}
        value={value}
        style={[
          { transform: [{ scaleX: scale }, { scaleY: scale }] },
          Platform.OS === 'ios' && { backgroundColor: color, borderRadius: (45 * scale) / 2 },
        ]}
      />
    </View>
  );
});

/** Letters need more contrast than the switch itself. */
const readableColors: Record<string, string> = {
  [colors.NEUTRAL_LIGHT]: colors.NEUTRAL_XDARK,
  [colors.SUCCESS_GREEN]: colors.FEEDBACK_POSITIVE_DARK,
};

/** For browsers: they would choose another colour for the knob while the switch is on. */
const browserThumb = { activeThumbColor: colors.NEUTRAL_LIGHTEST };

const styles = styleSheet.create({
  row: { alignItems: 'center', flexDirection: 'row' },
  labelBox: { marginRight: 4 },
  label: { fontFamily: 'Lato-Bold', fontSize: 13 },
});
