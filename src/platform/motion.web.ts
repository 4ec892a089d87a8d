import { Animated } from 'react-native';

export const moving = (value: number): Animated.Value => new Animated.Value(value);
