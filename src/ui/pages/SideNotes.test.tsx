import { fireEvent, render, screen } from '@testing-library/react-native';
import { Animated, StyleSheet, Text } from 'react-native';
import { ChapterHighlight } from '@/model/models/ChapterHighlight';
import { type SideNote, SideNotes } from './SideNotes';

const makeNote = (anchorY: number): SideNote => ({
  anchorY,
  highlights: [ChapterHighlight.load({ id: `${anchorY}`, chapterId: 'c', content: '' })],
});
const nameOf = ({ anchorY }: SideNote) => `nota ${anchorY}`;
const draw = (notes: SideNote[], selected?: SideNote) => (
  <SideNotes
    sideNotes={notes}
    keyExtractor={nameOf}
    selectedSideNoteKey={selected && nameOf(selected)}
    renderSideNote={(note) => <Text>{nameOf(note)}</Text>}
  />
);
const measure = (note: SideNote) =>
  fireEvent(screen.getByText(nameOf(note)), 'layout', { nativeEvent: { layout: { height: 400 } } });
const getLength = () => StyleSheet.flatten(screen.getByTestId('side-notes-view').props.style).minHeight;

test('a page is long enough for its last note, and a new one moves the others only once it has a place', () => {
  const slide = jest.spyOn(Animated, 'timing');
  const [first, second, third] = [100, 120, 1000].map(makeNote) as [SideNote, SideNote, SideNote];
  render(draw([first, second]));
  for (const note of [first, second]) measure(note);
  expect([getLength(), slide.mock.calls.length]).toEqual([900, 0]);

  screen.rerender(draw([first, second, third], third));
  expect(getLength()).toBe(900);
  slide.mockClear();
  measure(third);
  // The new one stands beside its text at once.
  expect([getLength(), slide.mock.calls.length]).toEqual([1400, 0]);
  screen.rerender(draw([first, second, third], second));
  expect(slide).toHaveBeenCalledTimes(3);
});
