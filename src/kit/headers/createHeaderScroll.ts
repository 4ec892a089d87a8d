import { Animated, PanResponder, type ScrollViewInstance } from 'react-native';

export type HeaderPlace = {
  /** Whether the small header is in view. */
  isCollapsed: boolean;
  /** How far the large header is pushed out of view above a body that doesn't scroll. Null if the body scrolls. */
  still: number | null;
};

/** In points. The small header fades in while the large one scrolls this last bit out of view. */
export const FADE = 32;
/** After a drag of the header the body glides on: this many points for a speed of one point per millisecond. */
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
  /** The body that was there before, and how far it was scrolled. */
  let gone: { body: unknown; offset: number } | null = null;
  let offset = 0;
  /** The offset to which `collapse` or `expand` is scrolling the body. Null once the body is there. */
  let goal: number | null = null;
  /** The height that the header loses as it collapses. */
  let way = 0;

  function follow(to: number, still: number | null = null) {
    offset = to;
    if (goal !== null && Math.abs(to - goal) < 1) goal = null; // devices round offsets to whole pixels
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
    // A drag that begins on a picture or a button of the header would not reach the body. So the header scrolls it.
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
        // In a browser a body that has gone sends one more event, without a size, when the next body is there.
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
        // An animated list may be detached and attached again whenever it is drawn. It has not moved meanwhile.
        scrolled.setValue(gone.offset);
        return follow(gone.offset);
      }
      const kept = Math.min(goal ?? offset, way);
      if (scroller) follow(kept);
      if (kept > 0 || !scroller) scrollTo(kept, false);
    },
    /** Called when a header has a new height. A collapsed header stays collapsed, and the texts under it don't move. */
    measured(newWay: number) {
      const wasCollapsed = way > 0 && offset > way - 1; // devices round offsets to whole pixels
      const to = wasCollapsed ? offset + newWay - way : offset;
      way = newWay;
      if (wasCollapsed) scrollTo(to, false);
      else follow(offset, place.still);
    },
    collapse() {
      if (offset >= way) return;
      goal = way; // if another tab opens during the scroll, its body starts there
      scrollTo(way, true);
    },
    expand() {
      if (offset <= 0) return;
      goal = 0;
      scrollTo(0, true);
    },
  };
}
