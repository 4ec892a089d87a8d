import { type ReactNode, type RefObject, useEffect, useMemo } from 'react';
import { type ScrollViewInstance, type StyleProp, View, type ViewStyle } from 'react-native';
import { createLineFollower, LineFollowerContext } from './lineFollower';
import { useCoveredHeight } from './useCoveredHeight';

type KeyboardRoomProps = {
  /** The one inside that scrolls to what is being written. A footer has none. */
  scrollView?: RefObject<ScrollViewInstance | null>;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
};

/** Ends above the keyboard. Its lower edge must stay in place when it gets higher. */
export function KeyboardRoom({ scrollView, style, children }: KeyboardRoomProps) {
  const { coveredHeight, frame } = useCoveredHeight();
  const follower = useMemo(() => createLineFollower(() => scrollView?.current), [scrollView]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: less room may hide the line
  useEffect(() => follower.show(), [follower, coveredHeight]);
  return (
    <View
      ref={frame.ref}
      onLayout={() => {
        frame.onLayout();
        follower.show();
      }}
      style={[style, { paddingBottom: coveredHeight }]}
    >
      <LineFollowerContext value={follower}>{children}</LineFollowerContext>
    </View>
  );
}
