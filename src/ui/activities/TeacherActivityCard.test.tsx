import { render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { makeActivity } from '@/model/activities/fixtures';
import type { Activity } from '@/model/records/activity';
import { TeacherActivityCard } from './TeacherActivityCard';

type Props = Partial<ComponentProps<typeof TeacherActivityCard>>;

const inDays = (days: number) => new Date(Date.now() + days * 86_400_000);
const closed = { startDate: inDays(-3), endDate: inDays(-1) };
const open = { startDate: inDays(-1), endDate: inDays(1) };
const planned = { startDate: inDays(1), endDate: inDays(2) };

test.each<[what: string, activity: Partial<Activity>, props: Props, shown: string[], hidden: string[]]>([
  ['planned', planned, {}, ['Agendada', 'Para 3 estudantes', 'Ver atividade'], ['Entregas:']],
  ['open', open, { isActivityFullyGraded: true }, ['Em andamento', 'Ver relatório'], ['Corrigida']],
  ['to correct', closed, { isActivityFullyGraded: false }, ['Para corrigir', '67%', '(2/3 estudantes)'], ['Corrigida']],
  ['of a rounded rate', closed, { activityDeliveryRate: 0.33 }, ['(1/3 estudantes)'], ['Para corrigir']],
  [
    'corrected',
    closed,
    { isActivityFullyGraded: true, activityGradeAverage: 0.8 },
    ['Corrigida', 'Desempenho Médio:', '80%'],
    [],
  ],
  [
    'an exam',
    { ...closed, type: 'exam' },
    { isActivityFullyGraded: true, activityGradeAverage: 7.5, activityMaxGrade: 10 },
    ['Nota Média:', '7,50/10,00'],
    [],
  ],
  ['a draft of a past year', { ...open, isDraft: true }, {}, ['Rascunho'], ['Ver atividade']],
])('what is %s says so', (_, activity, props, shown, hidden) => {
  const assignedStudentsByDeliveryInfo = { delivered: ['a', 'b'], notDelivered: ['c'] };
  render(
    <TeacherActivityCard
      activity={makeActivity({ assignedStudentsByDeliveryInfo, ...activity })}
      activityGradeAverage={null}
      activityMaxGrade={null}
      activityDeliveryRate={null}
      chapters={[]}
      studentGroupName="6º A"
      syllabusColor="#000000"
      onPress={() => {}}
      {...props}
    />,
  );
  for (const text of shown) expect(screen.getByText(text)).toBeTruthy();
  for (const text of hidden) expect(screen.queryByText(text)).toBeNull();
});
