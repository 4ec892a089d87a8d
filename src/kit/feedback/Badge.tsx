import { type StyleProp, Text, View, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';

type Side = 'top' | 'bottom' | 'left' | 'right';

/**
 * `top`, `left` and so on: how far the badge's centre lies from that edge of its parent. Without them the badge takes
 * room of its own beside the other views, and covers nothing.
 */
interface BadgeProps extends Partial<Record<Side, number>> {
  value?: number | string;
  /** Diameter. */
  size: number;
  backgroundColor?: string;
  color?: string;
  style?: StyleProp<ViewStyle>;
}

/** A small round counter. */
export function Badge({
  value,
  size,
  backgroundColor = colors.STRONG_RED,
  color = colors.NEUTRAL_LIGHTEST,
  style,
  ...offsets
}: BadgeProps) {
  const at = (first: Side, second: Side): ViewStyle => {
    const side = offsets[first] === undefined ? second : first;
    const offset = offsets[side];
    return offset === undefined ? {} : { position: 'absolute', [side]: offset - size / 2 };
  };
  const circle = { backgroundColor, borderRadius: size / 2, height: size, width: size };
  return (
    <View style={[styles.circle, circle, at('top', 'bottom'), at('right', 'left'), style]}>
      {value !== undefined && (
        <Text allowFontScaling={false} style={[styles.value, { color, fontSize: 0.66 * size }]}>
          {value}
        </Text>
      )}
    </View>
  );
}

const styles = styleSheet.create({
  circle: { alignItems: 'center', justifyContent: 'center' },
  value: { fontFamily: 'Lato-Bold', textAlign: 'center' },
});
