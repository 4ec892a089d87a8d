import { type ReactNode, useContext, useEffect, useRef, useState } from 'react';
import { type GestureResponderEvent, type StyleProp, View, type ViewInstance, type ViewStyle } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import { OrientationContext } from '@/kit/contexts/OrientationContext';
import type { Size } from '@/kit/media/useNaturalSize';
import { useLatest } from '@/kit/useLatest';
import { placeInWindow } from '@/platform/placeInWindow';
import { createPhotoTouches, type PhotoTouches, type PhotoTouchReports } from './createPhotoTouches';

interface PhotoSurfaceState {
  touches: PhotoTouches;
  size: Size;
  setSize(size: Size): void;
}

export function usePhotoSurface(reports: PhotoTouchReports): PhotoSurfaceState {
  const latest = useLatest(reports);
  const [touches] = useState(() => createPhotoTouches(() => latest.current));
  useEffect(() => touches.stop, [touches]);

  // The size of the surface: that of the window until it has been measured.
  const { windowWidth, windowHeight } = useContext(OrientationContext);
  const [size, setSize] = useState({ width: windowWidth, height: windowHeight });
  return { touches, size, setSize };
}

interface PhotoSurfaceProps {
  surface: PhotoSurfaceState;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

const fingersOf = ({ nativeEvent }: GestureResponderEvent) =>
  nativeEvent.touches.map(({ pageX: x, pageY: y }) => ({ x, y }));

/**
 * Handles every touch on the photos in it: the scroll view of the system would interrupt a pinch. Buttons inside keep
 * their taps.
 */
export function PhotoSurface({ surface: { touches, size, setSize }, style, children }: PhotoSurfaceProps) {
  const view = useRef<ViewInstance>(null);
  const findMiddle = () =>
    placeInWindow(view.current, (x, y, width, height) => touches.setMiddle({ x: x + width / 2, y: y + height / 2 }));
  return (
    <View
      ref={view}
      testID="photo-surface"
      style={[styles.surface, style]}
      onLayout={({ nativeEvent: { layout } }) => {
        const { width, height } = layout;
        if (width !== size.width || height !== size.height) setSize({ width, height });
      }}
      onStartShouldSetResponder={() => true}
      onMoveShouldSetResponder={() => true}
      onResponderTerminationRequest={() => false}
      // `timestamp` is when the fingers moved. A slow phone hears of it late, and would get the speed of a flick wrong.
      onResponderGrant={(event) => {
        findMiddle();
        touches.begin(fingersOf(event), event.nativeEvent.timestamp);
      }}
      onResponderStart={(event) => touches.move(fingersOf(event), event.nativeEvent.timestamp)}
      onResponderMove={(event) => touches.move(fingersOf(event), event.nativeEvent.timestamp)}
      onResponderRelease={({ nativeEvent: { pageX: x, pageY: y, timestamp } }) => touches.end({ x, y }, timestamp)}
      onResponderTerminate={touches.cancel}
    >
      {children}
    </View>
  );
}

/** Browsers would scroll, zoom and go back by themselves. */
const noBrowserGestures = { touchAction: 'none', userSelect: 'none' } as const;

const styles = styleSheet.create({
  surface: { ...noBrowserGestures, flex: 1, overflow: 'hidden' },
});
