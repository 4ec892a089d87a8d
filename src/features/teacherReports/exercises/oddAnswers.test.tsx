import '@/actions/testing/pretendAll';
import { type Line, openLine } from '@/actions/testing/openLine';
import { openDevice } from '@/app/testing/openDevice';
import { requireRecord } from '@/common/invariant';
import { giveClass } from '../testing/openReport';

type State = Line['school']['state'];
type Answer = State['answers'][number];
const elisa = 'Elisa Garrido Mota';
const isGone = 'erro inesperado';

/** What is odd in the records of Elisa's answer, and what her teacher sees. */
const cases: [odd: string, change: (state: State, answer: Answer) => unknown, found: string | RegExp][] = [
  ['an activity that is gone', ({ activities }) => activities.splice(0), 'Atividade não encontrada'],
  ['no class', ({ activities }) => activities.map((one) => Object.assign(one, { student_group_id: null })), elisa],
  ['no end', ({ activities }) => activities.map((one) => Object.assign(one, { end_date: null })), elisa],
  [
    'an exercise that left its chapter',
    ({ activities }) => activities.map((one) => Object.assign(one, { exercise_ids: ['gone'] })),
    isGone,
  ],
  ['a student without a status', ({ deliveries }) => deliveries.splice(0), elisa],
  ['a student who left', (_, answer) => Object.assign(answer, { member_id: 'gone' }), /Mila/],
  ['a delivery without answers', ({ answers }) => answers.splice(0), 'Salvar'],
  ['a photo without an address', (_, answer) => Object.assign(answer, { photo_uris: [''] }), elisa],
  ['an answer without a time', (_, answer) => Object.assign(answer, { recorded_at: null }), elisa],
  ['an answer of no kind', (_, answer) => Object.assign(answer, { text_answer: null }), elisa],
  ['an answer to a question that left', (_, answer) => Object.assign(answer, { question_id: 'gone' }), /Mila/],
  [
    'a grade above the best',
    ({ feedbacks }, answer) =>
      feedbacks.push({
        ...requireRecord(feedbacks[0], 'No grade'),
        ...answer,
        question_id: answer.question_id ?? '',
        student_id: answer.member_id,
        grade: '250%',
      }),
    elisa,
  ],
  [
    'a name of 60 letters',
    ({ users }) => users.map((one) => one.full_name === elisa && Object.assign(one, { full_name: 'E'.repeat(60) })),
    'E'.repeat(60),
  ],
];

test.each(cases)('with %s the answers open, and can be left', async (_, change, found) => {
  const line = openLine();
  const { state } = line.school;
  const { id: activityId } = giveClass(line);
  const answer = state.answers.find(
    (one) => one.activity_id === activityId && /perde calor/.test(one.text_answer ?? ''),
  );
  change(state, requireRecord(answer, 'Elisa has written nothing'));
  const caio = await openDevice(line, 'caio', {
    screen: 'ActivityExercisesReport',
    props: { activityId, exerciseIndex: 1 },
  });
  expect(caio.look()).toMatch(found);
  expect(await caio.leave()).toBe(true);
});
