import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { type Events, eventBus } from '@/common/eventBus';
import { modifyCellsInPlace } from '@/model/adapters/cellPreparation';
import { ChapterHighlight } from '@/model/models/ChapterHighlight';
import { ContentBox } from '@/model/models/ContentBox';
import type { TextCell } from '@/model/records/chapter';
import { PageContext } from '../cells/PageContext';
import { BoxRenderer } from '../pages/BoxRenderer';

const [cell] = modifyCellsInPlace([{ id: 't', type: 'TextCell', content: '<p>Era uma vez.</p>' }]) as [TextCell];
const makeReading = (highlights: ChapterHighlight[] = []) =>
  ContentBox.load({
    id: 'b',
    type: 'complementary_reading',
    cells: [{ ...cell, paragraphs: cell.paragraphs.map((one) => ({ ...one, highlights })) }],
  });
const scrollTo = jest.fn();
const draw = (box: ContentBox, scale = 1) => (
  <PageContext value={{ scrollTo }}>
    <BoxRenderer box={box} look={{ scale, primaryColor: '#112233', secondaryColor: '#445566' }} />
  </PageContext>
);
/** The height to which the text is cut; undefined where all of it is seen. */
const getHeight = () => StyleSheet.flatten(screen.getByTestId('collapsable-text').props.style).height;

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a reading opens to its last word, however it grows later, and the page comes back to a closed one', () => {
  const heard: Events['collapsable.content'][] = [];
  const stop = eventBus.subscribe('collapsable.content', (event) => heard.push(event));
  render(draw(makeReading()));
  const toggle = () => {
    fireEvent.press(screen.getByTestId('collapse-content'));
    act(() => jest.advanceTimersByTime(1000));
    return getHeight();
  };
  expect(getHeight()).toBe(144);
  expect([toggle(), toggle(), toggle()]).toEqual([undefined, 144, undefined]);
  screen.rerender(draw(makeReading(), 2));
  expect([getHeight(), toggle(), toggle()]).toEqual([undefined, 288, undefined]);
  expect(heard.map(({ toggleStatus }) => toggleStatus.opening)).toEqual([true, false, true, false, true]);
  expect(heard[0]).toEqual({ toggleStatus: { closing: false, opening: true }, boxName: 'Leitura Complementar' });
  expect(scrollTo).toHaveBeenCalledTimes(2);
  stop();
});

test('it slides open again to its end, though a phone measures no more than was seen of a closed one', () => {
  render(draw(makeReading()));
  const toggle = (ms: number) => {
    fireEvent.press(screen.getByTestId('collapse-content'));
    act(() => jest.advanceTimersByTime(ms));
  };
  const measure = (height: number) =>
    fireEvent(screen.getByText('Era uma vez.'), 'layout', { nativeEvent: { layout: { height } } });
  toggle(1000);
  measure(900);
  toggle(1000);
  measure(144);
  toggle(299);
  expect(getHeight()).toBeGreaterThan(800);
});

test('a mark unfolds it for good', () => {
  render(draw(makeReading()));
  screen.rerender(draw(makeReading([ChapterHighlight.load({ id: 'h', chapterId: 'c', content: '' })])));
  expect([getHeight(), screen.queryByText('expandir')]).toEqual([undefined, null]);
  screen.rerender(draw(makeReading()));
  expect([getHeight(), screen.queryByText('expandir')]).toEqual([undefined, null]);
});
