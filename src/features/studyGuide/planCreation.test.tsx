/*
 * Tests that asking for a plan leaves the student with exactly one new plan, whatever happens to
 * the request. The first test leaves the screen while the plan is being made, the second puts
 * faults on the line or makes the plan on another device first. Both count the plans held by the
 * school before and after, and read the screen to see what the student is told.
 */
import '@/actions/testing/pretendAll';
import { type Fault, type Line, openLine } from '@/actions/testing/openLine';
import { openGuide } from './testing/openGuide';

const create = 'Criar meu plano semanal';
const notice = 'Houve um erro na criação do plano de estudos, tente novamente';
/**
 * The report matches only if the button for making a plan still follows the title, so a report
 * that already has a plan does not pass.
 */
const [plan, report] = [/Treino básico/, /Resumo dos capítulos estudados.*Criar meu plano semanal/];

/** Makes the plan on another device, and marks a step of it as done there. */
const createElsewhere = async (line: Line) => {
  // Works on the first report of the list and on the first step of weekday 1, so that week needs a
  // step on that day.
  const ruan = await line.school.as('ruan');
  const [week] = (await ruan.get('/study-guide/weekly-reports-for-me')).body.results;
  const dates = { start_date: week.week_start_date, end_date: week.week_end_date };
  const made = (await ruan.post('/study-guide/create-study-plan', dates)).body;
  const [step] = made.activities_by_week_day['1'];
  await ruan.post(`/study-guide/study-plan/${made.id}/activities/${step.id}/mark-as-done`);
};

test.each([
  ['at once', 0],
  ['once it is there', 30_000],
])('who leaves while a plan is being made and comes back %s finds that one', async (_, away) => {
  const line = openLine();
  const student = await openGuide(line);
  const held = student.getPlans().length;
  // The reply takes 20 s. Coming back at once therefore falls within the wait, and coming back
  // after 30 s falls after it.
  line.fault({ kind: 'slow reply', ms: 20_000 }, '/create-study-plan');
  await student.press(create);
  expect(student.view().getByText(/^Criando um plano/).props.accessibilityLiveRegion).toBe('polite');
  await student.followLink();
  await student.wait(away);
  expect(student.look()).toBe('Início');
  await student.press('Início');
  // Asking again while the first request is under way must not lead to a second plan, which the
  // count at the end checks.
  if (!away) await student.press(create);
  await student.wait(30_000);
  expect(student.look()).toMatch(plan);
  expect(student.getPlans()).toHaveLength(held + 1);
});

/**
 * Each row: the fault, the screen half a minute after the student has asked for a plan, the notice, the steps done, and
 * what happens before the student asks.
 */
test.each<[Fault | null, RegExp, string | undefined, RegExp, typeof createElsewhere | null]>([
  [null, plan, undefined, /0\/\d Concluídas/, null],
  [null, plan, undefined, /1\/\d Concluídas/, createElsewhere],
  [{ kind: 'slow reply', ms: 20_000 }, plan, undefined, /0\/\d Concluídas/, null],
  [{ kind: 'refusal', status: 500 }, report, notice, /0\/\d Concluídas/, null],
  [{ kind: 'lost reply' }, plan, notice, /0\/\d Concluídas/, null],
  [{ kind: 'lost request' }, report, notice, /0\/\d Concluídas/, null],
  [{ kind: 'late work', ms: 60_000, isSilent: true }, report, notice, /0\/\d Concluídas/, null],
])('a plan is made, with %j', async (fault, after, told, marks, before) => {
  const line = openLine();
  const student = await openGuide(line);
  // Counted before the other device makes its plan. In that row the one new plan is the one from
  // elsewhere, so the student's own request must not add another.
  const held = student.getPlans().length;
  await before?.(line);
  if (fault) line.fault(fault, '/create-study-plan');
  // Two presses at the same moment must also result in one plan.
  student.pressTwice(create);
  const notices = new Set<string | undefined>();
  await student.wait(100);
  // Only faults with a delay still show the waiting text after 100 ms. In the other rows any text
  // will do.
  expect(student.look()).toMatch(fault && 'ms' in fault ? /^Criando um plano perfeito para você, Ruan$/ : /./);
  // Looks once a second, because a notice may be gone by the end. The set keeps a repeated notice
  // once.
  for (let seconds = 0; seconds < 31; seconds += 1) {
    notices.add(student.getNotice());
    await student.wait(1000);
  }
  notices.delete(undefined);
  expect(student.look()).toMatch(after);
  expect([...notices]).toEqual(told ? [told] : []);
  // If the school has made a plan after all, whoever asks again gets that one.
  if (after === report) await student.press(create);
  // Long enough for the late work of 60 s to end too: more than 91 s have passed since the first
  // press.
  await student.wait(60_000);
  expect(student.look()).toMatch(marks);
  expect(student.getPlans()).toHaveLength(held + 1);
});
