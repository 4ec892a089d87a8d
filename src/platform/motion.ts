import { Animated } from 'react-native';

/** A value that moves views without drawing them again, also while a finger sets it. */
export const moving = (value: number): Animated.Value => new Animated.Value(value, { useNativeDriver: true });
