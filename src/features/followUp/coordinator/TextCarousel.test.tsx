import { render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { TextCarousel } from './TextCarousel';

const values = [{ text: '07' }, { text: '12' }, { text: '00', opacity: 0.25 }];
const carousel = { animationOffset: 20, values };
const hidden = { includeHiddenElements: true };
const styleOf = (id: string) => StyleSheet.flatten(screen.getByTestId(id, hidden).props.style);

test.each([
  ['indexBased', 0, 2, 20],
  ['indexBased', 2, 1, -20],
  ['up', 2, 0, 20],
  ['down', 0, 1, -20],
] as const)(
  '%s: from text %i to %i, which comes in from %i points below its place',
  (animationType, from, to, place) => {
    render(<TextCarousel {...carousel} animationType={animationType} selectedIndex={from} />);
    // The old and the new text lie over each other: people see only one, and a screen reader tells only that one.
    expect(screen.getAllByText(/./)).toHaveLength(1);
    expect([styleOf('valueIn').opacity, styleOf('valueOut').opacity]).toEqual([0, values[from]?.opacity ?? 1]);

    screen.rerender(<TextCarousel {...carousel} animationType={animationType} selectedIndex={to} />);
    expect(screen.getByText(/./).props.children).toBe(values[to]?.text);
    expect(screen.getByTestId('valueOut', hidden).props.children).toBe(values[from]?.text);
    expect(styleOf('valueIn').transform).toEqual([{ translateY: place }]);
  },
);
