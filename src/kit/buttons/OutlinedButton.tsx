import { cloneElement } from 'react';
import { type DimensionValue, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { NativeTouchable } from '../touch/NativeTouchable';
import type { IconElement } from './BaseButton';

interface OutlinedButtonProps {
  label: string;
  onPress: () => void;
  icon?: IconElement;
  width?: DimensionValue;
  height?: DimensionValue;
  disabled?: boolean;
}

/** A small button for the body of a card. */
export function OutlinedButton({ label, onPress, icon, width, height, disabled = false }: OutlinedButtonProps) {
  const color = disabled ? colors.NEUTRAL_DARK : colors.BLUE_TWO;
  return (
    <NativeTouchable disabled={disabled} onPress={onPress}>
      <View style={[styles.button, { borderColor: color, height, width }]}>
        {icon && cloneElement(icon, { style: [icon.props.style, { color }] })}
        <Text style={[styles.label, { color }]}>{label}</Text>
      </View>
    </NativeTouchable>
  );
}

const styles = styleSheet.create({
  button: {
    alignItems: 'center',
    borderRadius: 16,
    borderWidth: 1,
    flexDirection: 'row',
    gap: 6,
    justifyContent: 'center',
    paddingHorizontal: 12,
  },
  label: { fontFamily: 'Lato-Bold', fontSize: 14 },
});
