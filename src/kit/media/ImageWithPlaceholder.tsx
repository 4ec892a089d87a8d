import { useState } from 'react';
import {
  Animated,
  type ImageProps,
  type ImageSourcePropType,
  type ImageStyle,
  type StyleProp,
  View,
} from 'react-native';
import { colors } from '@/common/styles/colors';
import { useAttempts } from '../useAttempts';

interface ImageWithPlaceholderProps extends Pick<ImageProps, 'resizeMode' | 'resizeMethod'> {
  source: ImageSourcePropType;
  /** Has to set the size: the picture brings none. */
  style?: StyleProp<ImageStyle>;
  /** Seen until the picture is there, and through its transparent parts. */
  backgroundColor?: string;
}

export function ImageWithPlaceholder({
  source,
  style,
  backgroundColor = colors.NEUTRAL_LIGHT,
  resizeMode = 'cover',
  resizeMethod,
}: ImageWithPlaceholderProps) {
  const [opacity] = useState(() => new Animated.Value(0));
  const [attempt, fail] = useAttempts();
  const fadeIn = () => Animated.timing(opacity, { toValue: 1, duration: 150, useNativeDriver: true }).start();
  return (
    <View style={[style, { backgroundColor }]}>
      <Animated.Image
        key={attempt}
        onError={fail}
        onLoad={fadeIn}
        resizeMethod={resizeMethod}
        resizeMode={resizeMode}
        source={source}
        style={[style, { opacity }]}
      />
    </View>
  );
}
