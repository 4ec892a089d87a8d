import '@/actions/testing/pretendAll';
import { openLine } from '@/actions/testing/openLine';
import type { ActivityType } from '@/model/records/activity';
import { giveActivity, openStudentDevice, readHandIn } from './testing/openStudentDevice';

const second = 1000;
const minute = 60 * second;
const day = 86_400 * second;

async function open(type: ActivityType) {
  const line = openLine();
  const activity = giveActivity(line, type);
  const student = await openStudentDevice(line, activity.id);
  return { line, activity, student, readWork: () => readHandIn(line, activity) };
}
type Student = Awaited<ReturnType<typeof open>>['student'];

async function write(student: Student) {
  await student.begin();
  await student.write('Sim');
}

/** What a student does while the school's server restarts: until it is back, every request gets a 404. */
const moments: Record<
  string,
  { type?: ActivityType; before?(student: Student): unknown; act(student: Student): unknown }
> = {
  'writes in an exam': {
    async before(student) {
      await student.begin();
      await student.wait(40 * second);
    },
    act: (student) => student.write('Sim'),
  },
  'begins an exam': { act: (student) => student.press('Começar prova') },
  'hands in an exam': { before: write, act: (student) => student.handIn() },
  'hands in homework': { type: 'homework', before: write, act: (student) => student.handIn() },
};

test.each(
  Object.entries(moments).flatMap(([name, moment]) => [12, 70].map((seconds) => ({ name, seconds, ...moment }))),
)(
  'whoever $name while the school starts anew for $seconds seconds is told of no deletion, and hands in',
  async ({ seconds, type = 'exam', before, act }) => {
    const { line, student, readWork } = await open(type);
    await before?.(student);
    for (let times = 0; times < 999; times += 1) line.fault({ kind: 'refusal', status: 404, body: {} });
    await act(student);
    await student.wait(seconds * second);
    line.repair();
    await student.wait(minute);
    const tryAgain = /^(Enviar|Tentar) novamente$/;
    if (student.sees(tryAgain)) await student.press(tryAgain);
    if (student.sees('Começar prova')) await student.begin();
    if (student.sees('Responda aqui')) await student.write('Sim');
    if (student.sees('Entregar')) await student.handIn();
    expect([student.look(), readWork()]).toEqual([expect.stringContaining('ntregue'), [['Sim'], true]]);
  },
);

test.each<[string, ActivityType, (student: Student) => unknown]>([
  ['writes in an exam', 'exam', () => undefined],
  ['hands in an exam', 'exam', (student) => student.handIn()],
  ['hands in homework', 'homework', (student) => student.handIn()],
])('whoever %s that was deleted reads so soon', async (_, type, act) => {
  const { line, student } = await open(type);
  await write(student);
  line.school.state.activities = [];
  await act(student);
  await student.wait(70 * second);
  expect(student.look()).toContain('excluiu essa atividade');
  await student.press('Sair da atividade');
  const lists = Object.values(student.store().getState().studentActivitiesResource);
  expect(lists.flatMap(({ data }) => data?.map(({ title }) => title))).not.toContain('A água da sua casa');
});

const hearNews = async (student: Student) => {
  student.setOnline(false);
  student.setOnline(true);
  await student.wait(10 * second);
};

test.each([
  ['writes in', hearNews],
  ['hands in', (student: Student) => student.handIn()],
])('whoever %s homework that its teacher moves to tomorrow reads so, and goes on then', async (_, act) => {
  const { line, student, readWork } = await open('homework');
  await write(student);
  giveActivity(line, 'homework', { startsIn: day, endsIn: 2 * day });
  await act(student);
  expect(student.look()).toMatch(/ainda não começou.*Disponível a partir de 13\/05 às 10/);
  await student.press('Voltar');
  line.sleep(day);
  await student.press('Início');
  await student.begin();
  await student.handIn();
  expect([student.look(), readWork()]).toEqual([expect.stringContaining('entregue'), [['Sim'], true]]);
});
