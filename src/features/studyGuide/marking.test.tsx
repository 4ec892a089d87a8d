import '@/actions/testing/pretendAll';
import { type Fault, openLine } from '@/actions/testing/openLine';
import { openGuide } from './testing/openGuide';

type Student = Awaited<ReturnType<typeof openGuide>>;

const back = 'Voltar à tela anterior';
const meanwhile = {
  'stays open': async () => undefined,
  'is closed': ({ press }: Student) => press(back),
  'gives way to another one': async ({ press }: Student) => {
    await press(back);
    await press('Ir para lista com novos desafios');
  },
  'is closed with the guide': async ({ press }: Student) => {
    await press(back);
    await press(back);
  },
  'is closed, and the guide opened anew': async ({ press }: Student) => {
    await press(back);
    await press(back);
    await press('Início');
  },
};

const late: Fault = { kind: 'slow reply', ms: 20_000 };
const refused: Fault = { kind: 'refusal', status: 500 };
const lostReply: Fault = { kind: 'lost reply' };
const silence: Fault = { kind: 'late work', ms: 60_000, isSilent: true };

const [celebration, step, otherStep, guide] = [/Parabéns! Você concluiu!/, /De onde vem a água/, /1 de 3/, /^Plano de/];
const notice = 'Houve um erro ao marcar como concluído, tente novamente';

/** Each row ends with the screen on top, the step's button, the notice, and whether the step is done at the school. */
test.each<[Fault | null, keyof typeof meanwhile, RegExp, string, string | undefined, boolean]>([
  [null, 'stays open', celebration, 'none', undefined, true],
  [late, 'stays open', celebration, 'none', undefined, true],
  [late, 'is closed', celebration, 'none', undefined, true],
  [late, 'gives way to another one', otherStep, 'Concluir', undefined, true],
  [late, 'is closed with the guide', /^Início$/, 'none', undefined, true],
  [late, 'is closed, and the guide opened anew', guide, 'none', undefined, true],
  [refused, 'stays open', step, 'Concluir', notice, false],
  [refused, 'is closed', guide, 'none', notice, false],
  // After a lost reply the app reads anew what the school holds, and finds the step done.
  [lostReply, 'stays open', step, 'none', notice, true],
  [lostReply, 'gives way to another one', otherStep, 'Concluir', notice, true],
  [silence, 'stays open', step, 'Concluir', notice, true],
  [silence, 'is closed, and the guide opened anew', guide, 'none', notice, true],
])('with %j a step that %s', async (fault, course, onTop, button, told, isHeld) => {
  const line = openLine();
  const student = await openGuide(line);
  await student.showPlan();
  await student.press('Ir para a lista de vídeos');
  if (fault) line.fault(fault, '/mark-as-done');
  line.takeReceived();
  student.pressTwice('Concluir');
  await student.wait(100);
  if (fault === late) expect(student.readButton()).toBe('Concluindo...');
  await meanwhile[course](student);
  const notices = new Set<string | undefined>();
  for (let seconds = 0; seconds < 70; seconds += 5) {
    notices.add(student.getNotice());
    await student.wait(5000);
  }
  notices.delete(undefined);
  expect(student.look()).toMatch(onTop);
  expect([student.readButton(), ...notices]).toEqual([button, ...(told ? [told] : [])]);
  expect(student.findStep('watch_video').is_marked_as_done).toBe(isHeld);
  // A refused request ends on its way: the school never gets it.
  const reaching = fault === refused ? 0 : 1;
  expect(line.takeReceived().filter(({ path }) => path.endsWith('/mark-as-done'))).toHaveLength(reaching);
});

test('a step is celebrated once', async () => {
  const line = openLine();
  const student = await openGuide(line);
  await student.showPlan();
  await student.press('Ir para a lista de vídeos');
  await student.press('Concluir');
  await student.press('Voltar para o meu plano');
  expect(student.look()).toMatch(guide);
  await student.press('Ir para a lista de vídeos');
  expect([student.sees(step), student.readButton()]).toEqual([true, 'none']);
});

test('the last basic step of a day makes confetti fall, once', async () => {
  const line = openLine();
  const student = await openGuide(line);
  await student.showPlan();
  const falls = () => student.view().queryAllByTestId('confetti', { includeHiddenElements: true }).length;
  // The only basic step of its day: once it is done, the day is celebrated.
  await student.openStep('Ir para a primeira página do capítulo');
  await student.press('Concluir');
  expect(falls()).toBe(0);
  await student.press('Voltar para o meu plano');
  expect(falls()).toBe(1);
  await student.wait(8000);
  expect(falls()).toBe(0);
});

test('a step that is done on another device is done here, too, once the guide opens again', async () => {
  const line = openLine();
  const phone = await openGuide(line);
  await phone.press(back);
  const tablet = await openGuide(line);
  await tablet.showPlan();
  await tablet.press('Ir para a lista de vídeos');
  await tablet.press('Concluir');
  await tablet.press('Voltar para o meu plano');
  const countDone = ({ view }: Student) => view().getAllByText('Concluído').length;
  const done = countDone(tablet);

  await phone.wait(600_000);
  await phone.press('Início');
  await phone.showPlan();
  expect(countDone(phone)).toBe(done);
});
