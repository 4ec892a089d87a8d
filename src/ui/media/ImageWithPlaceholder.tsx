import { useRef } from 'react';
import { Animated, type ImageStyle, type StyleProp, View, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';

interface ImageWithPlaceholderProps {
  source: { uri: string };
  style?: StyleProp<ImageStyle>;
  /** Seen until the picture is there, and through it. */
  backgroundColor?: string;
}

/** A picture that fades in over its ground. */
export function ImageWithPlaceholder({
  source,
  style,
  backgroundColor = colors.NEUTRAL_LIGHT,
}: ImageWithPlaceholderProps) {
  const opacity = useRef(new Animated.Value(0)).current;
  const fadeIn = () => Animated.timing(opacity, { toValue: 1, duration: 150, useNativeDriver: true }).start();
  return (
    <View style={[style as StyleProp<ViewStyle>, { backgroundColor }]}>
      <Animated.Image source={source} resizeMode="cover" style={[style, { opacity }]} onLoad={fadeIn} />
    </View>
  );
}
