import { render, screen } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { makeActivity } from '@/model/activities/fixtures';
import type { Activity } from '@/model/records/activity';
import { makeMember } from '@/model/students/fixtures';
import { createTestStore, fetchOf } from '@/store/fixtures';
import { StudentHomeworkCard } from './StudentHomeworkCard';
import { SyllabusHomeworkCard } from './SyllabusHomeworkCard';

const inDays = (days: number) => new Date(Date.now() + days * 86_400_000);
const open = { startDate: inDays(-1), endDate: inDays(1), wasAssignedToWholeClass: true };
const ended = { startDate: inDays(-3), endDate: inDays(-1), hasExceededDeadline: true };
const deliveries = { assignedStudentsByDeliveryInfo: { delivered: ['ana'], notDelivered: ['caio', 'davi'] } };
const card = {
  chapterNumber: 3,
  chapterTitle: 'Partes de um todo',
  homeworkFallbackTitle: 'Frações',
  studentGroupLabel: '6° A',
  primaryColor: '#000000',
};
const show = (children: ReactNode) => render(<Provider store={createTestStore() as never}>{children}</Provider>);

test.each<[what: string, homework: Partial<Activity>, shown: string[], hidden: string[]]>([
  ['a draft', { isDraft: true }, ['RASCUNHO', '2 questões'], ['Cap. 03 - Partes de um todo', 'ENTREGAS:']],
  ['planned', { startDate: inDays(1), endDate: inDays(2) }, ['AGUARDANDO INÍCIO', 'ENTREGAS ATÉ AGORA:', '0%'], []],
  [
    'open',
    { ...open, ...deliveries, intendedSituation: 'classroom' },
    ['EM ANDAMENTO', 'Cap. 03 - Partes de um todo', 'Para sala - 6° A', '33%', '(1/3)'],
    ['ENTREGAS:'],
  ],
  [
    'over',
    { ...ended, exerciseIds: ['one'], title: '' },
    ['ENCERRADA', 'ENTREGAS:', '1 questão', 'Frações'],
    ['(0/0)'],
  ],
])('a teacher sees that homework is %s', (_, homework, shown, hidden) => {
  show(<SyllabusHomeworkCard {...card} homework={makeActivity(homework)} />);
  for (const text of shown) expect(screen.getByText(text)).toBeTruthy();
  for (const text of hidden) expect(screen.queryByText(text)).toBeNull();
});

test('homework names the coordinator who has given it', () => {
  const store = createTestStore();
  const staff = { rosa: makeMember('rosa', { name: 'Rosa Lima', roles: ['coordinator'] }) };
  for (const action of fetchOf('allTeachersAndCoordinatorsResource', {}).done(staff)) store.dispatch(action);
  render(
    <Provider store={store as never}>
      <SyllabusHomeworkCard {...card} homework={makeActivity({ authorId: 'rosa' })} />
    </Provider>,
  );
  expect(screen.getByText('Rosa')).toBeTruthy();
});

test.each<[homework: Partial<Activity>, student: string, chip: string | null, canOpen: boolean]>([
  [{ ...ended, ...deliveries }, 'ana', 'ENTREGUE', true],
  [{ ...ended, ...deliveries }, 'caio', 'NÃO ENTREGUE', false],
  [{ ...open, ...deliveries }, 'caio', 'EM ANDAMENTO', false],
  [ended, 'ana', null, false],
])('of %j a coordinator sees what %s did: %s', (homework, membershipId, chip, canOpen) => {
  show(
    <StudentHomeworkCard
      {...card}
      homework={makeActivity(homework)}
      membershipId={membershipId}
      onPress={() => undefined}
    />,
  );
  expect(screen.queryAllByTestId(/-chip$/)).toHaveLength(chip ? 1 : 0);
  if (chip) expect(screen.getByText(chip)).toBeTruthy();
  expect(screen.queryAllByRole('button')).toHaveLength(canOpen ? 1 : 0);
});
