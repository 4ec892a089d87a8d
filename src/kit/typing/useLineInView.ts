import { useContext, useEffect, useRef } from 'react';
import type { GestureResponderEvent, ViewInstance } from 'react-native';
import { placeInWindow } from '@/platform/placeInWindow';
import { LineFollowerContext } from './lineFollower';

/** Keeps a field and its buttons in view while it is edited; of a long text the line that was touched. */
export function useLineInView(isEditing: boolean) {
  const follower = useContext(LineFollowerContext);
  const area = useRef<ViewInstance>(null);
  // The distance from the written line to the lower edge of the area. New lines don't change it: both move down.
  const heightBelow = useRef(0);
  useEffect(() => {
    if (!isEditing) return;
    return follower.follow({ getArea: () => area.current, getHeightBelow: () => heightBelow.current });
  }, [isEditing, follower]);

  return {
    area: { ref: area, onLayout: follower.show },
    touch({ nativeEvent }: GestureResponderEvent) {
      placeInWindow(area.current, (_x, top, _width, height) => {
        heightBelow.current = top + height - nativeEvent.pageY;
      });
    },
  };
}
