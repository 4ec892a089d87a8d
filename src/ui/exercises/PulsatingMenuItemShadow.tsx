import { Animated } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';

/** How much the ring has grown when it has faded, in points. */
const propagation = 10;

interface PulsatingMenuItemShadowProps {
  /** From 0, with the ring at the item's edge, to 1, where the ring has faded. */
  pulse: Animated.Value;
  width: number;
  height: number;
  testID?: string;
}

/** A red ring that spreads from an item and fades. It is scaled: `useNativeDriver` can't change a size. */
export function PulsatingMenuItemShadow({ pulse, width, height, testID }: PulsatingMenuItemShadowProps) {
  const growTo = (size: number) => pulse.interpolate({ inputRange: [0, 1], outputRange: [1, 1 + propagation / size] });
  return (
    <Animated.View
      pointerEvents="none"
      style={[
        styles.ring,
        { borderRadius: height, height, width },
        {
          opacity: pulse.interpolate({ inputRange: [0, 1], outputRange: [1, 0] }),
          transform: [{ scaleX: growTo(width) }, { scaleY: growTo(height) }],
        },
      ]}
      testID={testID}
    />
  );
}

const styles = styleSheet.create({
  ring: { borderColor: colors.FEEDBACK_DANGER_LIGHT, borderWidth: propagation / 2, position: 'absolute' },
});
