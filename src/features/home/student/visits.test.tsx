import '@/actions/testing/pretendAll';
import { within } from '@testing-library/react-native';
import { find } from '@/actions/testing/openAs';
import { openLine } from '@/actions/testing/openLine';
import { openDevice } from '@/app/testing/openDevice';
import { createGive } from '../../../../school/give';

/** Opens Lia's home. If a teacher gives her something after that, it shows once she presses a tab. */
async function openHome() {
  const line = openLine();
  const { state } = line.school;
  return { line, state, lia: await openDevice(line, 'lia'), give: createGive(state, line.now) };
}

const otherClass = '8º A';
const otherSubject = 'Ciências 8º ano';
const today = { start: '0 15:00', end: '0 18:00', students: ['lia'] };

test('going to the subjects brings the number of open activities up to date', async () => {
  const { lia, give } = await openHome();
  const readNumber = () =>
    Number(within(lia.view().getByRole('tab', { name: /Atividades/ })).getByText(/^\d+$/).props.children);
  const before = readNumber();
  give({ ...today, title: 'Sal', syllabus: 'Ciências 6º ano', group: '6º A', start: '-1' });
  await lia.press('Matérias');
  expect(readNumber()).toBe(before + 1);
});

test.each([
  ['the next visit', undefined],
  ['one more visit, where the line broke in the first', '/syllabi?'],
])('whoever was moved to another class sees its subjects and its exam at %s', async (_, lostPath) => {
  const { lia, line, state, give } = await openHome();
  give({ ...today, title: 'Prova: energia', type: 'exam', syllabus: otherSubject, group: otherClass });
  const member = find(state.memberships, { id: lia.user.membershipId });
  member.student_group_ids = [find(state.studentGroups, { name: otherClass }).id];
  if (lostPath) {
    line.fault({ kind: 'lost request' }, lostPath);
    await lia.press('Matérias');
    await lia.wait(10_000);
    await lia.press('Perfil');
  }
  await lia.press('Matérias');
  expect(lia.sees(otherClass)).toBe(true);
  await lia.press('Minha Semana');
  expect(lia.sees('Prova On-line')).toBe(true);
});

test('a subject that stays unknown is asked for once', async () => {
  const { lia, line, give } = await openHome();
  give({ ...today, title: 'Energia', syllabus: otherSubject, group: otherClass });
  line.takeReceived();
  for (const tab of ['Atividades', 'Minha Semana', 'Atividades']) {
    await lia.press(tab);
    await lia.wait(10_000);
  }
  const asked = line.takeReceived().filter(({ path }) => path.startsWith('/syllabi?'));
  expect(asked).toHaveLength(1);
});
