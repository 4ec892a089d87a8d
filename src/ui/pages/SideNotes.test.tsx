/*
 * Checks the column of notes through its layout events, since no real layout runs here. `draw`
 * renders the notes, and `measure` reports a height for one of them. Each test first measures the
 * notes it starts with, as the column places none until all heights are known.
 */
import '@/kit/testing/deviceAnimations';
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
const measure = (note: SideNote, height = 400) =>
  fireEvent(screen.getByText(nameOf(note)), 'layout', { nativeEvent: { layout: { height } } });
const getLength = () => StyleSheet.flatten(screen.getByTestId('side-notes-view').props.style).minHeight;

test('a page is long enough for its last note, and a new one moves the others only once it has a place', () => {
  const timing = jest.spyOn(Animated, 'timing');
  // Notes that take their place at once also go through `Animated.timing`, with a duration of 0.
  const countSlides = () => timing.mock.calls.filter(([, { duration }]) => duration !== 0).length;
  const [first, second, third] = [100, 120, 1000].map(makeNote) as [SideNote, SideNote, SideNote];
  render(draw([first, second]));
  for (const note of [first, second]) measure(note);
  // The first note reaches from 100 to 500, so the second begins at 500 instead of 120 and ends at
  // 900.
  expect([getLength(), countSlides()]).toEqual([900, 0]);

  screen.rerender(draw([first, second, third], third));
  expect(getLength()).toBe(900);
  // The new selection has already started slides of the two old notes, which must not count below.
  timing.mockClear();
  measure(third);
  // The new note appears beside its text, without sliding there.
  expect([getLength(), countSlides()]).toEqual([1400, 0]);
  screen.rerender(draw([first, second, third], second));
  // The selected key has changed for all three, so each starts a slide, even to the same place.
  expect(countSlides()).toBe(3);
});

test('a note takes its touches where it is seen, also when the one above it grows after a selection', () => {
  const [first, second] = [100, 120].map(makeNote) as [SideNote, SideNote];
  render(draw([first, second]));
  for (const note of [first, second]) measure(note);
  for (const selected of [second, first]) screen.rerender(draw([first, second], selected));
  measure(first, 600);
  // From 100, a height of 600 ends at 700, where the second note begins.
  expect(JSON.stringify(screen.toJSON()).match(/"translateY":\d+/g)).toEqual(['"translateY":100', '"translateY":700']);
});
