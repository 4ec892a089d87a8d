import '@/actions/testing/pretendAll';
import { act, fireEvent } from '@testing-library/react-native';
import { type Fault, type Line, openLine } from '@/actions/testing/openLine';
import { openDevice } from '@/app/testing/openDevice';
import { requireRecord } from '@/common/invariant';
import { device } from '@/platform/pretend/pretend';

type Activity = Line['school']['state']['activities'][number];
const [davi, elisa, lia] = ['Davi Anselmo Rocha', 'Elisa Garrido Mota', 'Lia Moreira Sabino'];

/** An assignment that is over, which three students answered with a text, corrected by nobody. */
function giveAssignment({ school: { state } }: Line, changes: Partial<Activity> = {}) {
  const assignment = requireRecord(
    state.activities.find(({ title }) => title === 'Foto do caderno: o filtro'),
    'There is no assignment',
  );
  for (const answer of state.answers) {
    if (answer.activity_id === assignment.id) Object.assign(answer, { text_answer: 'Areia', photo_uris: [] });
  }
  state.feedbacks = [];
  return Object.assign(assignment, { answer_kind: 'text' }, changes);
}

async function open(line: Line, { id, syllabus_id }: Activity, { who = 'caio', studentId = '' } = {}) {
  const props = { assignmentId: id, studentId: studentId || null, syllabusId: syllabus_id ?? '' };
  const person = await openDevice(line, who, { screen: 'TeacherAssignments', props });
  const { view, press, sees, wait } = person;
  return {
    ...person,
    readStudents: () => [davi, elisa, lia].filter((name) => view().queryAllByText(name, { exact: true }).length > 0),
    /** Tries to leave. Returns the question that the app asks first, or null if it asks nothing and shows the home. */
    async tryToLeave(answer = 'Cancelar') {
      await press(/^Voltar/);
      if (sees('Início')) return null;
      const [alert] = device.alerts;
      act(() => device.press(answer));
      await wait();
      return alert?.message;
    },
  };
}

test('what a teacher gives back in the middle of a word reaches the student whole, and leaving asks until then', async () => {
  const line = openLine();
  const assignment = giveAssignment(line);
  const { id: studentId } = await line.school.as('elisa');
  const caio = await open(line, assignment, { studentId });
  expect(caio.readStudents()).toEqual([elisa]);

  await caio.press('Outro...');
  fireEvent.changeText(caio.view().getByTestId('CustomGradeInput'), '30');
  await caio.press('Confirmar');
  expect(await caio.tryToLeave()).toMatch(/^É possível que as alterações/);
  await caio.press('Salvar');
  expect(await caio.tryToLeave()).toMatch(/^Há correções que não foram devolvidas/);

  await caio.press('COMENTAR');
  for (const text of ['F', 'Falta o carv']) fireEvent.changeText(caio.view().getByLabelText('Comentário'), text);
  await caio.press('Devolver');
  const [held, ...others] = line.school.state.feedbacks;
  expect(others).toEqual([]);
  expect(held).toMatchObject({ student_id: studentId, grade: '30%', comment: 'Falta o carv', published: true });
  expect(await caio.tryToLeave()).toBeNull();
});

test('the answers of one student follow those of the other, and the whole class comes back', async () => {
  const line = openLine();
  const caio = await open(line, giveAssignment(line));
  const shown = [caio.readStudents()];
  for (const step of [`Ir para ${davi}`, `Ir para ${elisa}`, `Ir para ${davi}`, 'Ir para Toda a turma']) {
    await caio.press(step);
    shown.push(caio.readStudents());
  }
  expect(shown).toEqual([[davi, elisa, lia], [davi], [elisa], [davi], [davi, elisa, lia]]);
  await caio.press('Opções');
  fireEvent.press(caio.view().getByRole('menuitem', { name: lia }));
  expect(caio.readStudents()).toEqual([lia]);
  expect(caio.view().queryAllByTestId(/^go-/)).toHaveLength(1);
});

test('for a student who has given nothing the whole class is shown', async () => {
  const line = openLine();
  const caio = await open(line, giveAssignment(line), { studentId: 'nothing given' });
  expect(caio.readStudents()).toEqual([davi, elisa, lia]);
});

const running = { end_date: '2026-05-20T22:00:00' };

test.each<[who: string, what: string, changes: Partial<Activity>, shown: string, hidden: string]>([
  ['caio', 'one that is over', {}, 'Outro...|COMENTAR|Salvar|Devolver', 'Comente quando quiser'],
  ['caio', "a colleague's", { author_id: 'colleague' }, 'Outro...|COMENTAR|Salvar|Devolver', 'Comente quando quiser'],
  ['caio', 'one that runs', running, 'Comente quando quiser|COMENTAR|Salvar|Devolver', 'Outro...'],
  ['caio', 'one for participation', { is_graded: false }, 'Outro...|COMENTAR|Salvar|Devolver', 'Comente quando quiser'],
  ['rosa', 'one that is over', {}, 'Outro...|COMENTAR|Salvar|Devolver', 'Comente quando quiser'],
])('%s may correct %s', async (who, _, changes, shown, hidden) => {
  const line = openLine();
  const texts = (await open(line, giveAssignment(line, changes), { who })).look();
  for (const text of shown.split('|')) expect(texts).toContain(text);
  expect(texts).not.toContain(hidden);
});

test.each<Fault>([{ kind: 'refusal', status: 500 }, { kind: 'lost request' }, { kind: 'slow reply', ms: 600_000 }])(
  'a report that meets a $kind costs one press, and keeps nobody',
  async (fault) => {
    const line = openLine();
    line.fault(fault, '/report');
    const caio = await open(line, giveAssignment(line));
    await caio.wait(60_000);
    expect(caio.look()).toMatch(/Desenhe o filtro.*Tentar novamente/);
    await caio.press('Tentar novamente');
    expect(caio.readStudents()).toEqual([davi, elisa, lia]);
    expect(await caio.leave()).toBe(true);
  },
);
