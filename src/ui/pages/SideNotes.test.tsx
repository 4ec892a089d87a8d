import { fireEvent, render, screen } from '@testing-library/react-native';
import { StyleSheet, Text } from 'react-native';
import { ChapterHighlight } from '@/model/models/ChapterHighlight';
import { SideNotes } from './SideNotes';

const notes = [100, 120].map((anchorY) => ({
  anchorY,
  highlights: [ChapterHighlight.load({ id: `${anchorY}`, chapterId: 'c', content: '' })],
}));

test('a page is long enough for the last of its notes', () => {
  const nameOf = ({ anchorY }: { anchorY: number }) => `nota ${anchorY}`;
  render(<SideNotes sideNotes={notes} keyExtractor={nameOf} renderSideNote={(note) => <Text>{nameOf(note)}</Text>} />);
  for (const note of notes) {
    fireEvent(screen.getByText(nameOf(note)), 'layout', { nativeEvent: { layout: { height: 400 } } });
  }
  expect(StyleSheet.flatten(screen.getByTestId('side-notes-view').props.style).minHeight).toBe(900);
});
