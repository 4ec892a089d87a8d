import { Animated, PanResponder, type ScrollViewInstance } from 'react-native';

export type HeaderPlace = {
  /** Whether the small header is in view. */
  isCollapsed: boolean;
  /** How far the large header has gone over a body that doesn't scroll; null over one that does. */
  still: number | null;
};

/** The small header comes into view over the last points of the way. */
export const FADE = 32;
/** How far a drag goes on when the header is let go, in points for each point per millisecond. */
const GLIDE = 300;

type ScrollEvent = { contentOffset: { y: number }; layoutMeasurement: { height: number } };

/** A scroll view, a flat list or a section list. */
type Scrollable = { getScrollResponder(): ScrollViewInstance };

/** Ties a header to the scrolling of whatever body stands under it. */
export function createHeaderScroll(show: (place: HeaderPlace) => void) {
  const scrolled = new Animated.Value(0);
  let place: HeaderPlace = { isCollapsed: false, still: 0 };
  let scroller: ScrollViewInstance | null = null;
  let scrollingBody: unknown = null;
  /** The body that went last, and how far it was scrolled. */
  let gone: { body: unknown; offset: number } | null = null;
  let offset = 0;
  /** Where a collapse or an expansion under way leads; null once it is there. */
  let goal: number | null = null;
  /** The height that the header loses. */
  let way = 0;

  function follow(to: number, still: number | null = null) {
    offset = to;
    if (goal !== null && Math.abs(to - goal) < 1) goal = null; // offsets are whole pixels
    const isCollapsed = way > 0 && to > way - FADE;
    if (isCollapsed === place.isCollapsed && still === place.still) return;
    place = { isCollapsed, still };
    show(place);
  }
  function scrollTo(to: number, animated: boolean) {
    if (scroller) return scroller.scrollTo({ y: Math.max(0, to), animated });
    const still = Math.max(0, Math.min(to, way));
    scrolled.setValue(still);
    follow(still, still);
  }

  let dragFrom = 0;
  const { panHandlers } = PanResponder.create({
    // The header lies over the body, which a drag on a picture or a button would not reach.
    onMoveShouldSetPanResponderCapture: (_, { dx, dy }) => Math.abs(dy) > 8 && Math.abs(dy) > Math.abs(dx),
    onPanResponderGrant() {
      dragFrom = offset;
      goal = null;
    },
    onPanResponderMove: (_, { dy }) => scrollTo(dragFrom - dy, false),
    onPanResponderRelease: (_, { dy, vy }) => scrollTo(dragFrom - dy - vy * GLIDE, true),
    onPanResponderTerminationRequest: () => false,
  });

  return {
    scrolled,
    panHandlers,
    onScroll: Animated.event<ScrollEvent>([{ nativeEvent: { contentOffset: { y: scrolled } } }], {
      useNativeDriver: true,
      listener({ nativeEvent: { contentOffset, layoutMeasurement } }) {
        // In a browser a body that has gone, and has no size, speaks once more when the next one stands there.
        if (scrollingBody && layoutMeasurement.height > 0) follow(contentOffset.y);
        else scrolled.setValue(offset);
      },
    }),
    /** Another body comes under the header, which stays as it is. */
    attach(body: unknown) {
      if (scrollingBody) gone = { body: scrollingBody, offset };
      scrollingBody = body;
      scroller = (body as Scrollable | null)?.getScrollResponder() ?? null;
      if (body && body === gone?.body) {
        // An animated list may leave and come back whenever it is drawn again. It has not moved.
        scrolled.setValue(gone.offset);
        return follow(gone.offset);
      }
      const kept = Math.min(goal ?? offset, way);
      if (scroller) follow(kept);
      if (kept > 0 || !scroller) scrollTo(kept, false);
    },
    /** One of the headers was measured anew. What is collapsed stays so, and its body in place. */
    measured(newWay: number) {
      const wasCollapsed = way > 0 && offset > way - 1; // offsets are whole pixels
      const to = wasCollapsed ? offset + newWay - way : offset;
      way = newWay;
      if (wasCollapsed) scrollTo(to, false);
      else follow(offset, place.still);
    },
    collapse() {
      if (offset >= way) return;
      goal = way; // also for the body that a change of tab brings next, while this one still scrolls
      scrollTo(way, true);
    },
    expand() {
      if (offset <= 0) return;
      goal = 0;
      scrollTo(0, true);
    },
  };
}
