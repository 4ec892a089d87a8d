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
  /** A finger came. */
  onGrab?(): void;
  /** One finger moves the whole photo: by so much since it came. */
  onDrag?(by: Point): void;
  /** It let go, with this speed in points per ms. Null when it was no drag after all: nothing has changed. */
  onDrop?(drag: { by: Point; speed: Point } | null): void;
  onTap?(): void;
  onViewTransformed?(placement: Placement): void;
}

const doubleTapScale = 2;
const noMovement = { x: 0, y: 0 };

const between = (a: Point, b: Point): Point => ({ x: (a.x + b.x) / 2, y: (a.y + b.y) / 2 });
const lengthOf = ({ x, y }: Point) => Math.hypot(x, y);

/** What fingers do to the photo on the screen. Points are those of the page, as the toolkit reports them. */
export function createPhotoTouches(reports: () => PhotoTouchReports) {
  const drawn = { scale: moving(1), x: moving(0), y: moving(0) };
  let placement = whole;
  let window: Size = { width: 0, height: 0 };
  let photo = window;
  let middle: Point = noMovement;

  /** Since the number of fingers changed last. */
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
    /** As far as there is something to see. */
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
      // One came or left: the drag begins anew, or the photo would jump.
      if (fingers.length !== held.fingers.length) return hold(fingers);
      if (second) return pinch([finger, second]);
      // A slow phone reports few moves: the one before stays in any case.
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
    /** The system took the touch for something else. */
    cancel: () => reports().onDrop?.(null),
    stop: taps.stop,
  };
}

export type PhotoTouches = ReturnType<typeof createPhotoTouches>;
