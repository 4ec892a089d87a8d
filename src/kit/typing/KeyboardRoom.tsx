import { type ReactNode, type RefObject, useEffect, useMemo } from 'react';
import { type ScrollViewInstance, type StyleProp, View, type ViewStyle } from 'react-native';
import { createLineFollower, LineFollowerContext } from './lineFollower';
import { useCoveredHeight } from './useCoveredHeight';

type KeyboardRoomProps = {
  /** Scrolls to what is being written. Left out where the text field always stays in its place. */
  scrollView?: RefObject<ScrollViewInstance | null>;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
};

/**
 * Keeps its children above the keyboard, by a padding below them. The lower edge of this view must not move: the height
 * that the keyboard covers is measured from there.
 */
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
