import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { ScrollView, type ScrollViewInstance, Text } from 'react-native';
import { eventBus } from '@/common/eventBus';
import { Carousel } from './Carousel';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const shown = () => screen.queryAllByText(/^card/).map(({ props }) => props.children);
const carousel = (selectedIndex: number, props = {}) => (
  <Carousel
    count={60}
    selectedIndex={selectedIndex}
    renderCard={(index) => <Text>{`card ${index}`}</Text>}
    borderBetweenCards={0}
    howMuchToShowOfNeighboringCards={0}
    width={300}
    {...props}
  />
);

it('fills five cards at most, one frame after a move', () => {
  render(carousel(0));
  expect(shown()).toEqual(['card 0', 'card 1', 'card 2']);
  screen.rerender(carousel(20));
  expect(shown()).toEqual(['card 0', 'card 1', 'card 2']);
  act(() => jest.advanceTimersByTime(20));
  expect(shown()).toEqual([18, 19, 20, 21, 22].map((index) => `card ${index}`));
});

it('shows its last card when there are fewer than the one selected', () => {
  render(carousel(7, { count: 2 }));
  expect(shown()).toEqual(['card 0', 'card 1']);
});

it('goes on to a new last page once phones have laid it out, unless somebody holds the pages', () => {
  const scrollTo = jest.spyOn(ScrollView.prototype as ScrollViewInstance, 'scrollTo').mockImplementation();
  render(carousel(4, { count: 5 }));
  screen.rerender(carousel(5, { count: 6 }));
  scrollTo.mockClear();
  fireEvent(screen.getByTestId('pager'), 'contentSizeChange', 1800, 600);
  expect(scrollTo.mock.calls).toEqual([[{ x: 1500, animated: false }]]);
  fireEvent(screen.getByTestId('pager'), 'scrollBeginDrag');
  fireEvent(screen.getByTestId('pager'), 'contentSizeChange', 1800, 500);
  expect(scrollTo).toHaveBeenCalledTimes(1);
  scrollTo.mockRestore();
});

it('follows TalkBack, which turns pages without a drag, and without an end that Android would tell', () => {
  const turned: number[] = [];
  render(carousel(0, { onSelectedIndexChange: (index: number) => turned.push(index) }));
  const scroll = (...places: number[]) => {
    for (const x of places)
      fireEvent.scroll(screen.getByTestId('pager'), { nativeEvent: { contentOffset: { x, y: 0 } } });
    act(() => jest.advanceTimersByTime(500));
  };
  scroll(100, 299, 300);
  expect(turned).toEqual([1]);
  // A finger that rests for a moment still holds the page.
  fireEvent(screen.getByTestId('pager'), 'scrollBeginDrag');
  scroll(301);
  expect(turned).toEqual([1]);
});

it('tells the owner of a move first, then the bus', () => {
  const told: unknown[] = [];
  const stop = eventBus.subscribe('lecture.view', ({ origin }) => told.push(origin));
  render(
    carousel(4, {
      onSelectedIndexChange: (index: number) => told.push(index),
      showNavigationArrows: true,
      swipeEventType: 'lecture.view',
      swipeEventProperties: { origin: 'swipe' },
      buttonPressEventType: 'lecture.view',
      buttonPressEventProperties: { origin: 'button' },
    }),
  );
  fireEvent(screen.getByTestId('pager'), 'scrollBeginDrag');
  fireEvent(screen.getByTestId('pager'), 'momentumScrollEnd', { nativeEvent: { contentOffset: { x: 1500, y: 0 } } });
  fireEvent.press(screen.getByTestId('left-button'));
  act(() => jest.advanceTimersByTime(20));
  stop();
  expect(told).toEqual([5, 'swipe', 3, 'button']);
});
