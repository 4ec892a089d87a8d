import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { CollapsableView } from './CollapsableView';

const button = () => screen.queryByRole('button')?.props.accessibilityLabel;
const measure = (height: number) => {
  const content = screen.getByText('Instruções');
  fireEvent(content, 'layout', { nativeEvent: { layout: { height } } });
};
const press = () => {
  fireEvent.press(screen.getByRole('button'));
  act(() => jest.runAllTimers());
};

it.each([
  ['low content stands whole', [250], undefined],
  ['content of just that height too', [300], undefined],
  ['tall content is clipped', [301], 'Ver mais'],
  ['content that grows can be collapsed', [250, 800], 'Ver mais'],
  ['content that shrinks stands whole', [800, 250], undefined],
  ['hidden content keeps what it was', [800, 0], 'Ver mais'],
  ['content that comes late decides when it is there', [0, 800], 'Ver mais'],
])('%s', (_, heights, expected) => {
  render(
    <CollapsableView maxHeight={300}>
      <Text>Instruções</Text>
    </CollapsableView>,
  );
  expect(button()).toBe('Ver mais');
  heights.forEach(measure);
  expect(button()).toBe(expected);
});

it('tells each press what it was before, and stays expanded while its content changes', () => {
  jest.useFakeTimers();
  const onToggle = jest.fn();
  render(
    <CollapsableView maxHeight={300} onToggleCollapsableView={onToggle}>
      <Text>Instruções</Text>
    </CollapsableView>,
  );
  measure(800);
  for (const label of ['Ver menos', 'Ver mais', 'Ver menos']) {
    press();
    expect(button()).toBe(label);
  }
  measure(900);
  expect(button()).toBe('Ver menos');
  expect(onToggle.mock.calls).toEqual([[true], [false], [true]]);
  jest.useRealTimers();
});
