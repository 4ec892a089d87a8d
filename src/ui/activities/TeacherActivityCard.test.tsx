import { render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { makeActivity } from '@/model/activities/fixtures';
import type { Activity } from '@/model/records/activity';
import { InitialSegmentsTeacherActivityCard } from './InitialSegmentsTeacherActivityCard';
import { TeacherActivityCard } from './TeacherActivityCard';

type Props = Partial<ComponentProps<typeof TeacherActivityCard>>;

const inDays = (days: number) => new Date(Date.now() + days * 86_400_000);
const closed = { startDate: inDays(-3), endDate: inDays(-1) };
const open = { startDate: inDays(-1), endDate: inDays(1) };
const planned = { startDate: inDays(1), endDate: inDays(2) };
const printed = { googleDriveUri: 'https://drive.google.com/open?id=a' };
const threeChapters = [3, 4, 0].map((number) => ({ title: 'Frações', number }));
const nobody = { assignedStudentsByDeliveryInfo: { delivered: [], notDelivered: [] } };
const oneStudent = { assignedStudentsByDeliveryInfo: { delivered: [], notDelivered: ['c'] } };

/** A text that both cards show. Where they differ: that of later school years, then that of early ones. */
type Shown = string | [later: string, early: string];

test.each<[what: string, activity: Partial<Activity>, props: Props, shown: Shown[], hidden: string[]]>([
  ['planned', planned, {}, ['Agendada', 'Para 3 estudantes', ['Ver atividade', 'Acessar']], ['Entregas:']],
  ['open', open, { isActivityFullyGraded: true }, ['Em andamento', ['Ver relatório', 'Acessar']], ['Corrigida']],
  ['to correct', closed, { isActivityFullyGraded: false }, ['Para corrigir', '67%', '(2/3 estudantes)'], ['Corrigida']],
  ['of a rounded rate', closed, { activityDeliveryRate: 0.33 }, ['(1/3 estudantes)'], ['Para corrigir']],
  [
    'corrected',
    closed,
    { isActivityFullyGraded: true, activityGradeAverage: 0.8 },
    ['Corrigida', 'Desempenho Médio:', '80%'],
    [],
  ],
  ['corrected without an average', closed, { isActivityFullyGraded: true }, ['Desempenho Médio:', '---'], []],
  [
    'an exam',
    { ...closed, type: 'exam' },
    { isActivityFullyGraded: true, activityGradeAverage: 7.5, activityMaxGrade: 10 },
    [
      ['Nota Média:', 'Desempenho Médio:'],
      ['7,50/10,00', '75%'],
    ],
    [],
  ],
  ['for nobody', { ...closed, ...nobody }, {}, ['---', '(0/0 estudantes)'], []],
  ['for one', { ...planned, ...oneStudent }, {}, [['Para 1 estudantes', 'Para 1 estudante']], []],
  ['of three chapters', open, { chapters: threeChapters }, [['Cap. 03, 04', 'Capítulos 3, 4']], []],
  ['printed', printed, {}, ['Google Drive', ['Ver atividade', 'Acessar']], ['Em andamento']],
  ['a draft of a past year', { ...open, isDraft: true }, {}, ['Rascunho'], ['Ver atividade', 'Acessar']],
  [
    'a draft of this year',
    { isDraft: true, title: '' },
    { isSyllabusIntervalCurrent: true },
    [['Ver atividade', 'Acessar']],
    [],
  ],
])('what is %s says so, in early years and later', (_, activity, props, shown, hidden) => {
  const assignedStudentsByDeliveryInfo = { delivered: ['a', 'b'], notDelivered: ['c'] };
  [TeacherActivityCard, InitialSegmentsTeacherActivityCard].forEach((Card, segment) => {
    const { unmount } = render(
      <Card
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
    for (const text of shown)
      expect(screen.getByText(typeof text === 'string' ? text : (text[segment] ?? ''))).toBeTruthy();
    for (const text of hidden) expect(screen.queryByText(text)).toBeNull();
    expect(screen.queryByText(/Prof\./)).toBeNull();
    unmount();
  });
});

test.each([
  ['', 'Caio', 'Caio'],
  ['6º A Manhã', 'Otávio Reis Lima', '6º A Manhã - Otávio Reis Lima'],
  ['6º A Manhã', 'Caio Bertolazzo Reis', '6º A Manhã - Caio Bertolaz...'],
  ['6º A da Manhã no Centro, Ilha', 'Caio', '6º A da Manhã no Centro, Ilha'],
])('for the class "%s" a card by %s reads "%s"', (studentGroupName, authorName, line) => {
  render(
    <TeacherActivityCard
      activity={makeActivity({ isDraft: true })}
      activityGradeAverage={null}
      activityMaxGrade={null}
      activityDeliveryRate={null}
      authorName={authorName}
      chapters={[]}
      studentGroupName={studentGroupName}
      syllabusColor="#000000"
    />,
  );
  expect(screen.getByText(line)).toBeTruthy();
});
