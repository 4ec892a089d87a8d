import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { StudentGroupSections } from './StudentGroupSections';

const group = (id: string, schoolUnit: string) => ({ id, name: id, schoolUnit });
const [a1, a2, b1, b2, c1] = [
  group('1A', 'Norte'),
  group('2A', 'Norte'),
  group('1B', 'Sul'),
  group('2B', 'Sul'),
  group('1C', 'sul'),
];

const list = (o: Partial<Parameters<typeof StudentGroupSections>[0]>) => {
  render(
    <StudentGroupSections
      studentGroups={[a1, a2, b1, b2]}
      isSchoolChain={false}
      collapsibleSectionTitle="Outras unidades"
      renderStudentGroupItem={({ name }) => <Text>{name}</Text>}
      {...o}
    />,
  );
  return screen.getAllByText(/./).map(({ props }) => [props.children].flat().filter(Boolean).join(''));
};

it.each([
  ['a single school without a current class', {}, ['1A', '2A', '1B', '2B']],
  ['a single school', { currentStudentGroup: a2 }, ['Turma atual', '2A', 'Outras turmas', '1A', '1B', '2B']],
  ['a class that stands alone', { currentStudentGroup: a1, studentGroups: [a1] }, ['Turma atual', '1A']],
  [
    'a chain without a current class',
    { isSchoolChain: true, studentGroups: [b1, a1, c1, b2] },
    ['Sul', '1B', '2B', 'Norte', '1A', 'sul', '1C'],
  ],
  [
    'a chain with a single class elsewhere',
    { isSchoolChain: true, currentStudentGroup: a1, studentGroups: [a1, a2, b1] },
    ['Turma atual - Norte', '1A', 'Outras turmas da unidade', '2A'],
  ],
  [
    'a chain, asked for the present unit only',
    { isSchoolChain: true, currentStudentGroup: a1, showOnlyCurrentSchoolUnitSection: true },
    ['Turma atual - Norte', '1A', 'Outras turmas da unidade', '2A'],
  ],
])('lists %s', (_, props, texts) => {
  expect(list(props)).toEqual(texts);
});

function unfold() {
  jest.useFakeTimers();
  fireEvent.press(screen.getByText('Outras unidades'));
  act(() => jest.advanceTimersByTime(100));
  jest.useRealTimers();
}

it('folds the other units of a chain', () => {
  list({ isSchoolChain: true, currentStudentGroup: a1 });
  expect(screen.queryByText('1B')).toBeNull();
  unfold();
  expect(screen.getByText('1B')).toBeTruthy();
});

it.each([
  ['none is', [], false, true],
  ['some are', ['1B'], 'mixed', true],
  ['all are', ['1B', '2B'], true, false],
])('chooses the classes of all other units at once while %s chosen', (_, chosen, checked, next) => {
  const choose = jest.fn();
  list({
    isSchoolChain: true,
    currentStudentGroup: a1,
    checkedStudentGroups: Object.fromEntries(['1A', ...chosen].map((id) => [id, { checked: true }])),
    onSelectAllStudentGroupsCallback: choose,
    onSelectOneStudentGroupCallback: () => {},
  });
  unfold();
  const box = screen.getByTestId('checkbox-select-all-units');
  expect(box.props.accessibilityState.checked).toBe(checked);
  fireEvent.press(box);
  expect(choose.mock.calls).toEqual([[['1B', '2B'], next]]);
});
