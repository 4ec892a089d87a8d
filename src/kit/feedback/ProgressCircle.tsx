import { clamp } from 'es-toolkit';
import type { ReactNode } from 'react';
import { type StyleProp, Text, View, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { Ring } from './Ring';

type ProgressCircleProps = {
  /** From 0 to 1. While nobody knows it, the circle turns. */
  progress?: number | null;
  size?: number;
  thickness?: number;
  borderWidth?: number;
  color?: string;
  unfilledColor?: string;
  /** Stands under the circle. */
  text?: string;
  containerStyle?: StyleProp<ViewStyle>;
  /** Stands inside the circle. */
  children?: ReactNode;
};

export function ProgressCircle({
  progress,
  size = 70,
  thickness = 3,
  borderWidth = 0,
  color = colors.BLUE,
  unfilledColor = colors.NEUTRAL_LIGHT,
  text,
  containerStyle,
  children,
}: ProgressCircleProps) {
  const known = typeof progress === 'number' && !Number.isNaN(progress) ? clamp(progress, 0, 1) : undefined;
  return (
    <View
      accessible
      accessibilityLabel={known === undefined ? 'Carregando' : `Carregando (${Math.round(known * 100)}%)`}
      style={[styles.container, containerStyle]}
    >
      <Ring
        progress={known}
        size={size}
        thickness={thickness}
        borderWidth={borderWidth}
        color={color}
        unfilledColor={unfilledColor}
      >
        {children}
      </Ring>
      {!!text && <Text style={styles.text}>{text}</Text>}
    </View>
  );
}

const styles = styleSheet.create({
  container: {
    alignItems: 'center',
    backgroundColor: colors.NEUTRAL_XXLIGHT,
    flex: 1,
    justifyContent: 'center',
    padding: 40,
  },
  text: { fontFamily: 'Lato-Regular', fontSize: 20, margin: 10, textAlign: 'center' },
});
