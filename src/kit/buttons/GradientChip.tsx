import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { colors as palette } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { Chip } from './Chip';

type GradientChipProps = {
  /** Two equal colours make a plain chip. */
  colors: readonly string[];
  height: number;
  width: number | 'auto';
  orientation?: 'horizontal' | 'vertical';
  locations?: readonly number[];
  extraStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

export function GradientChip({
  colors,
  height,
  width,
  orientation = 'horizontal',
  locations,
  extraStyle,
  children,
}: GradientChipProps) {
  const [first = palette.TRANSPARENT, second = first, ...rest] = colors;
  if (colors.length === 2 && first === second) {
    return (
      <Chip backgroundColor={first} height={height} width={width} style={extraStyle}>
        {children}
      </Chip>
    );
  }
  const [firstStop, secondStop, ...stops] = locations ?? [];
  return (
    <Chip backgroundColor={palette.TRANSPARENT} height={height} width={width} style={extraStyle}>
      <LinearGradient
        colors={[first, second, ...rest]}
        locations={firstStop === undefined || secondStop === undefined ? null : [firstStop, secondStop, ...stops]}
        start={{ x: 0, y: 0 }}
        end={orientation === 'vertical' ? { x: 0, y: 1 } : { x: 1, y: 0 }}
        style={[styles.gradient, { borderRadius: height / 2, minHeight: height }]}
      >
        {children}
      </LinearGradient>
    </Chip>
  );
}

const styles = styleSheet.create({
  gradient: { alignItems: 'center', alignSelf: 'stretch', flexGrow: 1, flexDirection: 'row', justifyContent: 'center' },
});
