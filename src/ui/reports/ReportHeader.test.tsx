import { render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { ReportHeader } from './ReportHeader';

const start = new Date(2026, 4, 4, 8);
const image = 1;

test.each<[string, Partial<ComponentProps<typeof ReportHeader>>, string[]]>([
  [
    'an end in another year',
    { endDate: new Date(2027, 0, 5, 9) },
    ['seg, 04 mai 2026, 08:00 da manhã → ter, 05 jan 2027, 09:00 da manhã'],
  ],
  [
    'grading while it is open',
    { activityLifeCycleStatus: 'open', activityGradingStatus: 'not_graded' },
    ['Em andamento', 'seg, 04 mai, 08:00 da manhã'],
  ],
  [
    'grading once it is closed',
    { activityLifeCycleStatus: 'closed', activityGradingStatus: 'not_graded' },
    ['Encerrada', 'Para corrigir', 'seg, 04 mai, 08:00 da manhã'],
  ],
])('tells when an activity ran, with %s', (_, fields, texts) => {
  render(<ReportHeader color="#000000" endDate={null} startDate={start} title="Frações" {...fields} />);
  const shown = screen.getAllByText(/\w/).map(({ props }) => props.children);
  expect(shown).toEqual(['Frações', ...texts]);
});

test('a figure without a value is its title alone', () => {
  const boxes = [
    { image, title: 'Nota', value: '' },
    { image, title: 'Itens corrigidos', value: '02/03' },
  ];
  render(<ReportHeader color="#000000" endDate={null} homeworkResultsBoxes={boxes} startDate={null} title="Frações" />);
  const shown = screen.getAllByText(/\w/).map(({ props }) => props.children);
  expect(shown).toEqual(['Nota', 'Itens corrigidos', '02/03', 'Frações']);
});
