/*
 * Runs the plain and the animated list through the same steps and compares all texts on screen, in
 * order. One comparison thus covers headers, rows, separators and footers together. The steps
 * build on each other: each press starts from the sections the previous one left open.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { pass } from '../testing/pass';
import { AnimatedExpandableSectionList, ExpandableSectionList } from './ExpandableSectionList';

/**
 * The last section is disabled, to show that a press on its header changes nothing.
 */
const sections = [
  { key: 'março', data: ['1', '2'] },
  { key: 'abril', data: ['3', '4'] },
  { key: 'maio', data: ['5'], disabled: true },
];
/**
 * The children of a `Text` may be one string or an array of parts; both become one string here.
 */
const textsOnScreen = () => screen.getAllByText(/./).map(({ props }) => [props.children].flat().join(''));

async function press(key: string) {
  fireEvent.press(screen.getByTestId(`section-${key}-touchable`));
  await pass(50);
  return textsOnScreen();
}

it.each([
  ['plain', ExpandableSectionList],
  ['animated', AnimatedExpandableSectionList],
])('the %s list opens and closes its sections with what lies between their rows', async (_, List) => {
  // The sections make 11 cells: 5 rows, 3 headers and 3 footers. Rendering 20 at first puts them
  // all on screen at once.
  const draw = (initiallyExpandedSectionKeys: string[]) => (
    <List
      initiallyExpandedSectionKeys={initiallyExpandedSectionKeys}
      initialNumToRender={20}
      sections={sections}
      renderSectionHeader={({ section }) => <Text>{`${section.key}${section.isCollapsed ? ' +' : ''}`}</Text>}
      renderSectionFooter={({ section }) => <Text>{`fim de ${section.key}`}</Text>}
      renderItem={({ item }) => <Text>{item}</Text>}
      ItemSeparatorComponent={() => <Text>-</Text>}
      SectionSeparatorComponent={<Text>=</Text>}
    />
  );
  // `=` stands before the first and after the last row, `-` only between rows. A closed section
  // keeps its header and footer but loses both.
  const march = ['março', '=', '1', '-', '2', '=', 'fim de março'];
  const closedMarch = ['março +', 'fim de março'];
  const april = ['abril', '=', '3', '-', '4', '=', 'fim de abril'];
  const closedApril = ['abril +', 'fim de abril'];
  const may = ['maio +', 'fim de maio'];

  // No section has the key `nada`: an unknown key must do no harm.
  const { rerender } = render(draw(['março', 'nada']));
  expect(textsOnScreen()).toEqual([...march, ...closedApril, ...may]);
  // Other initial keys on a mounted list must neither open nor close anything.
  rerender(draw(['abril']));
  expect(textsOnScreen()).toEqual([...march, ...closedApril, ...may]);
  expect(await press('abril')).toEqual([...march, ...april, ...may]);
  expect(await press('março')).toEqual([...closedMarch, ...april, ...may]);
  expect(await press('maio')).toEqual([...closedMarch, ...april, ...may]);
});
