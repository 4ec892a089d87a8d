import { act, fireEvent, within } from '@testing-library/react-native';
import type { Line } from '@/actions/testing/openLine';
import { openDevice } from '@/app/testing/openDevice';
import { requireRecord } from '@/common/invariant';
import { device } from '@/platform/pretend/pretend';

/** An exam that is over, with one essay question. `count` students have answered it, and nobody has corrected it. */
export function giveEssay({ school: { state } }: Line, count: number) {
  const exam = requireRecord(
    state.activities.find(({ title }) => title === 'Prova: a água'),
    'There is no exam',
  );
  const answer = requireRecord(
    state.answers.find(({ activity_id, text_answer }) => activity_id === exam.id && text_answer),
    'Nobody wrote anything',
  );
  const getName = (userId: string) => state.users.find(({ id }) => id === userId)?.full_name ?? '';
  const members = state.memberships.filter(({ roles }) => roles.includes('student')).slice(0, count);
  const names = new Map(members.map(({ id, user_id }) => [id, getName(user_id)]));
  Object.assign(exam, { exercise_ids: [answer.exercise_id], assigned_students: members.map(({ id }) => id) });
  state.answers = members.map(({ id }) => ({ ...answer, member_id: id }));
  state.feedbacks = [];
  return {
    exam,
    names: [...names.values()],
    /** The corrections that the school has: student, grade, comment, and whether they were handed back. */
    held: () =>
      state.feedbacks.map((one) => [names.get(one.student_id), one.grade, one.comment, one.published] as const),
  };
}

/** Opens the answers to an activity for a teacher, with functions to grade them and to comment on them. */
export async function openCorrections(line: Line, activityId: string, username = 'caio') {
  const teacher = await openDevice(line, username, { screen: 'ActivityExercisesReport', props: { activityId } });
  const { view, press, wait } = teacher;
  const under = (name: string) => {
    let node = view().getByText(name).parent;
    while (node && within(node).queryAllByText('Desempenho:').length === 0) node = node.parent;
    return within(requireRecord(node, `${name} has no panel`));
  };
  return {
    ...teacher,
    under,
    async grade(name: string, grade: string) {
      fireEvent.press(under(name).getByRole('button', { name: grade }));
      await wait(1000);
    },
    /** Types a comment, and leaves its field open. */
    async write(name: string, comment: string) {
      fireEvent.press(under(name).getByText(/COMENTAR|EDITAR/));
      await wait(1000);
      // The first letter is stored at once, the rest after a while.
      const input = under(name).getByPlaceholderText(/^Ressalte/);
      for (const text of [comment.slice(0, 1), comment]) fireEvent.changeText(input, text);
    },
    canSave: () => view().getByRole('button', { name: 'Salvar' }).props.accessibilityState?.disabled !== true,
    async answerAlert(text: string) {
      act(() => device.press(text));
      await wait();
    },
    back: () => press(/^Voltar/),
  };
}
