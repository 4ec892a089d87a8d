/*
 * Follows one student's answers to a self-assessment step from a phone that is offline to a second
 * device on the same line. The phone answers, is killed, changes its user in the store, then comes
 * back online and restarts. After that the records of the school are compared, and a tablet opens
 * the same step.
 */
import '@/actions/testing/pretendAll';
import { openLine } from '@/actions/testing/openLine';
import { requireRecord } from '@/common/invariant';
import { User } from '@/model/models/User';
import { openGuide } from './testing/openGuide';

const step = 'Ir para a atividade consolidando o aprendizado';

test('answers of a step stay its own, outlive a dead app and a sign-out without a line, and show on a second device', async () => {
  const line = openLine();
  const { id: member_id } = await line.school.as('ruan');
  const phone = await openGuide(line, (findStep) => {
    const { chapter_id, self_assessment_exercise: exercise } = findStep('self_assessment');
    const [own] = line.school.state.chapterAnswers;
    // This answer has the step's member, exercise and question. It is filed under the chapter, and
    // that is what must keep it out of the step.
    line.school.state.chapterAnswers.push({
      ...requireRecord(own, 'Nobody has answered in a chapter'),
      member_id,
      chapter_id,
      exercise_id: exercise?.exercise_id ?? '',
      question_id: exercise?.questions[0]?.question_id ?? '',
      text_answer: 'Do capítulo',
    });
  });
  await phone.showPlan();
  await phone.openStep(step);
  expect(phone.sees('Do capítulo')).toBe(false);
  phone.setOnline(false);
  await phone.answerAll('Para que não acabe');
  // Without a connection the answers are written but the step cannot be concluded yet.
  expect(phone.canPress('Concluir')).toBe(false);
  phone.kill();
  const { dispatch, getState } = phone.store();
  dispatch({ type: 'LOGOUT_SUCCESS' });
  dispatch({ type: 'LOGIN_SUCCESS', data: new User({ membershipId: 'somebody else', roles: ['student'] }) });
  expect(getState().chapterAnswers).toEqual([]);
  await line.wait(10_000);
  phone.setOnline(true);
  await phone.restart();
  await phone.wait(60_000);

  const { id, chapter_id, self_assessment_exercise } = phone.findStep('self_assessment');
  const held = line.school.state.chapterAnswers.filter(
    ({ exercise_id }) => exercise_id === self_assessment_exercise?.exercise_id,
  );
  // The step's answer carries the step's id where the other one has the chapter's.
  expect(held.map((answer) => [answer.chapter_id, answer.text_answer])).toEqual([
    [chapter_id, 'Do capítulo'],
    [id, 'Para que não acabe'],
  ]);

  const tablet = await openGuide(line);
  await tablet.showPlan();
  await tablet.openStep(step);
  expect(tablet.sees('Para que não acabe')).toBe(true);
  expect(tablet.canPress('Concluir')).toBe(true);
});
