import { Animated, Easing } from 'react-native';
import type { Size } from '@/kit/media/useNaturalSize';
import { moving } from '@/platform/motion';
import { createTapManager } from './createTapManager';
import {
  getSpeed,
  keepWithin,
  minus,
  moment,
  type Placement,
  type Point,
  type Step,
  toScale,
  whole,
  zoomAround,
} from './photoGeometry';

export interface PhotoTouchReports {
  /** The first finger touches the photo. */
  onGrab?(): void;
  /** One finger drags a photo that is not zoomed. `by` is how far, since the finger came down. */
  onDrag?(by: Point): void;
  /** The finger let go, with this speed in points per ms. Null for all that is no drag, such as a tap or a pinch. */
  onDrop?(drag: { by: Point; speed: Point } | null): void;
  onTap?(): void;
  onViewTransformed?(placement: Placement): void;
}

const doubleTapScale = 2;
const noMovement = { x: 0, y: 0 };

const between = (a: Point, b: Point): Point => ({ x: (a.x + b.x) / 2, y: (a.y + b.y) / 2 });
const lengthOf = ({ x, y }: Point) => Math.hypot(x, y);

/** What fingers do to the photo on the screen. Their places are `pageX` and `pageY` of the touch events. */
export function createPhotoTouches(reports: () => PhotoTouchReports) {
  const drawn = { scale: moving(1), x: moving(0), y: moving(0) };
  let placement = whole;
  let window: Size = { width: 0, height: 0 };
  let photo = window;
  let middle: Point = noMovement;

  /** The fingers and the placement from when the number of fingers last changed. */
  let held = { fingers: [] as readonly Point[], placement };
  let start: Point = noMovement;
  let hasPinched = false;
  let trail: Step[] = [];

  function place(wanted: Placement, duration = 0) {
    const next = keepWithin(wanted, photo, window);
    if (next.scale === placement.scale && next.x === placement.x && next.y === placement.y) return;
    placement = next;
    if (duration) {
      const go = (value: Animated.Value, toValue: number) =>
        Animated.timing(value, { toValue, duration, easing: Easing.out(Easing.quad), useNativeDriver: true });
      Animated.parallel([go(drawn.scale, next.scale), go(drawn.x, next.x), go(drawn.y, next.y)]).start();
    } else {
      drawn.scale.setValue(next.scale);
      drawn.x.setValue(next.x);
      drawn.y.setValue(next.y);
    }
    reports().onViewTransformed?.(next);
  }

  const taps = createTapManager(
    () => reports().onTap?.(),
    (at) => place(placement.scale > 1 ? whole : zoomAround(whole, doubleTapScale, minus(at, middle)), 200),
  );

  function hold(fingers: readonly Point[]) {
    held = { fingers, placement };
    if (fingers.length < 2 || hasPinched) return;
    hasPinched = true;
    reports().onDrop?.(null);
  }

  function pinch([first, second]: readonly [Point, Point]) {
    const [a = first, b = second] = held.fingers;
    const growth = lengthOf(minus(second, first)) / Math.max(1, lengthOf(minus(b, a)));
    const scale = toScale(held.placement.scale * growth);
    place(zoomAround(held.placement, scale, minus(between(a, b), middle), minus(between(first, second), middle)));
  }

  return {
    drawn,
    transform: [{ translateX: drawn.x }, { translateY: drawn.y }, { scale: drawn.scale }],
    getScale: () => placement.scale,

    showWhole: () => place(whole),
    fit(inWindow: Size, size: Size) {
      window = inWindow;
      photo = size;
      place(placement);
    },
    setMiddle(point: Point) {
      middle = point;
    },
    zoomTo: (scale: number) => place(zoomAround(placement, toScale(scale), noMovement)),
    /** Moves a zoomed photo, no further than to its edges. */
    slide: ({ x, y }: Point) => place({ ...placement, x: placement.x + x, y: placement.y + y }, 300),

    begin(fingers: readonly Point[], at: number) {
      const [finger = noMovement] = fingers;
      start = finger;
      trail = [{ at, finger }];
      hasPinched = false;
      reports().onGrab?.();
      hold(fingers);
    },
    move(fingers: readonly Point[], at: number) {
      const [finger, second] = fingers;
      if (!finger) return;
      // A finger came or left: the drag begins anew, or the photo would jump.
      if (fingers.length !== held.fingers.length) return hold(fingers);
      if (second) return pinch([finger, second]);
      // Old moves are dropped, but never the last one: a slow phone reports few, and one alone tells no speed.
      trail = [...trail.filter((step) => at - step.at < moment || step === trail.at(-1)), { at, finger }];
      const by = minus(finger, held.fingers[0] ?? finger);
      if (placement.scale > 1) place({ ...held.placement, x: held.placement.x + by.x, y: held.placement.y + by.y });
      else if (!hasPinched) reports().onDrag?.(by);
    },
    end(finger: Point, at: number) {
      if (hasPinched) return;
      const by = minus(finger, start);
      if (taps.isTap(start, finger)) taps.tap(finger);
      else if (placement.scale === 1) return reports().onDrop?.({ by, speed: getSpeed(trail, at) });
      reports().onDrop?.(null);
    },
    /** The system has taken over the touch for a gesture of its own. */
    cancel: () => reports().onDrop?.(null),
    stop: taps.stop,
  };
}

export type PhotoTouches = ReturnType<typeof createPhotoTouches>;
