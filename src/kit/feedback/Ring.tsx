import { type ReactNode, useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';
import Svg, { Circle } from 'react-native-svg';
import { colors } from '@/common/styles/colors';

type RingProps = {
  /** Outer diameter. */
  size: number;
  thickness: number;
  color: string;
  unfilledColor?: string;
  /** Width of an outline around the ring. */
  borderWidth?: number;
  /** From 0 to 1; without it the ring turns. */
  progress?: number;
  children?: ReactNode;
};

/** The circle that fills with progress, or turns while nobody knows how long it takes. */
export function Ring({
  size,
  thickness,
  color,
  unfilledColor = colors.TRANSPARENT,
  borderWidth = 0,
  progress,
  children,
}: RingProps) {
  const isTurning = progress === undefined;
  const [turn] = useState(() => new Animated.Value(0));
  useEffect(() => {
    turn.setValue(0);
    if (!isTurning) return;
    const turning = Animated.loop(
      Animated.timing(turn, { toValue: 1, duration: 900, easing: Easing.linear, useNativeDriver: true }),
    );
    turning.start();
    return () => turning.stop();
  }, [turn, isTurning]);

  const centre = size / 2;
  const radius = centre - borderWidth - thickness / 2;
  const length = 2 * Math.PI * Math.max(radius, 0);
  const filled = Math.min(Math.max(progress ?? 0.7, 0), 1) * length;
  const circle = { cx: centre, cy: centre, fill: 'none' };
  // A circle's line starts at its right end; progress starts at the top.
  const rotate = turn.interpolate({ inputRange: [0, 1], outputRange: ['-90deg', '270deg'] });

  return (
    <View style={[styles.box, { width: size, height: size }]}>
      <Animated.View aria-hidden style={[StyleSheet.absoluteFill, { transform: [{ rotate }] }]}>
        <Svg width={size} height={size}>
          {borderWidth > 0 && (
            <Circle {...circle} r={centre - borderWidth / 2} stroke={color} strokeWidth={borderWidth} />
          )}
          <Circle {...circle} r={radius} stroke={unfilledColor} strokeWidth={thickness} />
          {filled > 0 && (
            <Circle {...circle} r={radius} stroke={color} strokeWidth={thickness} strokeDasharray={[filled, length]} />
          )}
        </Svg>
      </Animated.View>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ box: { alignItems: 'center', justifyContent: 'center' } });
