import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useState } from 'react';
import { Animated, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

interface ProgressBarProps {
  /** From 0 to 1. */
  progress?: number;
  /** Without it the bar jumps to a new progress. */
  animated?: boolean;
  /** From left to right, in place of the background of `style`. */
  gradientColors?: readonly [string, string, ...string[]];
  /** Of the filled part. */
  style?: StyleProp<ViewStyle>;
  /** Of the track. */
  containerStyle?: StyleProp<ViewStyle>;
}

export function ProgressBar({
  progress = 0,
  animated = true,
  gradientColors,
  style,
  containerStyle,
}: ProgressBarProps) {
  const toValue = Number.isFinite(progress) ? progress : 0;
  const [value] = useState(() => new Animated.Value(toValue));
  const [width, setWidth] = useState(0);
  useEffect(() => {
    if (animated) Animated.spring(value, { toValue, bounciness: 0, useNativeDriver: true }).start();
    else value.setValue(toValue);
  }, [animated, toValue, value]);

  // The native driver can move and scale a view, but not change its width.
  const transform = [
    { translateX: value.interpolate({ inputRange: [0, 1], outputRange: [-width / 2, 0] }) },
    { scaleX: value.interpolate({ inputRange: [0, 1], outputRange: [0.0001, 1] }) },
  ];
  return (
    <View style={[styles.track, containerStyle]} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      <Animated.View style={[styles.fill, style, gradientColors && styles.clear, { transform }]}>
        {gradientColors && (
          <LinearGradient colors={gradientColors} start={{ x: 0, y: 0 }} end={{ x: 1, y: 0 }} style={styles.fill} />
        )}
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  track: { overflow: 'hidden' },
  fill: { height: '100%', width: '100%' },
  clear: { backgroundColor: 'transparent' },
});
