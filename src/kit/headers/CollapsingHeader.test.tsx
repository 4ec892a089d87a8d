/*
 * Checks that a header stays collapsed or expanded as bodies come, go and scroll. Two tests drive
 * `createHeaderScroll` by hand, with `Animated.event` replaced by its own listener so that
 * `onScroll` can be called like a plain function. The last one renders the whole CollapsingHeader
 * and feeds it layout and scroll events.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Animated, Text } from 'react-native';
import { CollapsingHeader } from './CollapsingHeader';
import { createHeaderScroll } from './createHeaderScroll';
import { ScrollViewWithSVP } from './ScrollViewWithSVP';

const layout = (height: number) => ({ nativeEvent: { layout: { x: 0, y: 0, width: 390, height } } });

/**
 * A `height` of 0 stands for a body that is no longer on the page.
 */
const scrolledTo = (y: number, height = 600) => ({
  nativeEvent: { contentOffset: { x: 0, y }, layoutMeasurement: { width: 390, height } },
});

/**
 * Grows by a name at each render of a `Drawn`, so a list that stays empty proves that nothing was
 * rendered again.
 */
const drawn: string[] = [];
const Drawn = ({ name }: { name: string }) => {
  drawn.push(name);
  return <Text>{name}</Text>;
};

it('stays collapsed over the next body, though the one before it was still on its way', () => {
  jest.spyOn(Animated, 'event').mockImplementation((_, config) => config?.listener as never);
  const show = jest.fn();
  const header = createHeaderScroll(show);
  // Attaches a new body with a `scrollTo` of its own, so each expectation concerns that body
  // alone.
  const attach = () => {
    const scrollTo = jest.fn();
    header.attach({ getScrollResponder: () => ({ scrollTo }) });
    return scrollTo;
  };
  const onScroll = header.onScroll as (event: object) => void;
  attach();
  // The way that the header can scroll: from here on, 240 is the position at which it is fully
  // collapsed.
  header.measured(240);
  header.collapse();
  onScroll(scrolledTo(4));
  expect(attach()).toHaveBeenCalledWith({ y: 240, animated: false });
  // The last scroll event of the previous body: a browser sends it after that body has left the page.
  onScroll(scrolledTo(0, 0));
  expect(attach()).toHaveBeenCalledWith({ y: 240, animated: false });
  expect(show).toHaveBeenLastCalledWith({ isCollapsed: true, still: null });

  // A body that does not scroll, and the last scroll event of the previous body.
  header.attach(null);
  // With no scrolling body attached the event must change nothing. A `still` of 240 equals the
  // whole way, which leaves the body no extra padding under the small header.
  onScroll(scrolledTo(4));
  expect(show).toHaveBeenLastCalledWith({ isCollapsed: true, still: 240 });
  attach();

  // Back at the top and expanded, then scrolled past the way: the next body starts at 240, where
  // the header is just collapsed, and not at 500.
  onScroll(scrolledTo(0));
  header.expand();
  onScroll(scrolledTo(500));
  expect(attach()).toHaveBeenCalledWith({ y: 240, animated: false });
});

it('leaves a body in its place that comes back when it is drawn again', () => {
  jest.spyOn(Animated, 'event').mockImplementation((_, config) => config?.listener as never);
  const show = jest.fn();
  const header = createHeaderScroll(show);
  const scrollTo = jest.fn();
  // The same object is attached twice, unlike in the test above, where every body is a new one
  // that has to be moved.
  const body = { getScrollResponder: () => ({ scrollTo }) };
  header.attach(body);
  header.measured(240);
  (header.onScroll as (event: object) => void)(scrolledTo(1000));
  header.attach(null);
  header.attach(body);
  expect(scrollTo).not.toHaveBeenCalled();
  expect(show).toHaveBeenLastCalledWith({ isCollapsed: true, still: null });
});

it('draws nothing of its headers and its body again while the body scrolls, and shows one header at a time', () => {
  render(
    <CollapsingHeader collapsedHeader={<Drawn name="small" />} expandedHeader={<Drawn name="large" />}>
      {(scrollableViewProps) => (
        <ScrollViewWithSVP scrollableViewProps={scrollableViewProps} testID="body">
          <Drawn name="text" />
        </ScrollViewWithSVP>
      )}
    </CollapsingHeader>,
  );
  // 300 for the large header less 60 for the small one gives a way of 240, so the scroll positions
  // below end beyond it.
  fireEvent(screen.getByText('large'), 'layout', layout(300));
  // The small header is hidden from accessibility until it takes over, and the query would not
  // find it without the option.
  fireEvent(screen.getByText('small', { includeHiddenElements: true }), 'layout', layout(60));
  const headers = () => ['small', 'large'].filter((name) => screen.queryByText(name));
  expect(headers()).toEqual(['large']);
  // Forgets the renders of the mount and of the measuring, so that those caused by scrolling are
  // counted alone.
  drawn.length = 0;
  for (const y of [0, 60, 120, 180, 240, 400]) {
    act(() => {
      fireEvent.scroll(screen.getByTestId('body'), scrolledTo(y));
    });
  }
  expect(headers()).toEqual(['small']);
  // The switch of headers does render CollapsingHeader again, but the header elements come from
  // its parent and the body is memoized, so React skips them.
  expect(drawn).toEqual([]);

  // A browser takes a covered screen out of the page: its headers measure 0.
  for (const name of ['small', 'large']) {
    // A width of 0 makes the header ignore the measurement. Otherwise the way would shrink to 0
    // and the scroll position would be lost.
    const hidden = { nativeEvent: { layout: { x: 0, y: 0, width: 0, height: 0 } } };
    fireEvent(screen.getByText(name, { includeHiddenElements: true }), 'layout', hidden);
  }
  expect(headers()).toEqual(['small']);
});
