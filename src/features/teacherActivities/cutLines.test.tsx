import '@/actions/testing/pretendAll';
import { act, fireEvent } from '@testing-library/react-native';
import { googleAuthSuccess } from '@/actions/googleDrive/googleAuth';
import type { Fault } from '@/actions/testing/openLine';
import type { WrittenActivity } from '../../../school/wire/activities';
import { giveClass, openClass, openEmptyLine } from './testing/openClass';

type Teacher = Awaited<ReturnType<typeof openClass>>;

interface Change {
  what: string;
  /** Part of the address to which the change is sent. */
  path: string;
  /** Does all that comes before the last press. */
  begin(teacher: Teacher): Promise<unknown>;
  /** The last press: on a button of the app (`press`), or in a dialog of the phone (`answer`). */
  press?: string;
  answer?: string;
  success?: string;
  failure: string;
  /** Whether the app asks the school what became of a change that got no reply. */
  isLookedFor?: boolean;
  isMade(activity?: WrittenActivity): boolean;
}

const moveDates = async (teacher: Teacher) => {
  await teacher.choose('Rios', 'Editar prazo');
  await teacher.press('ENCERRAMENTO:');
  await teacher.press(/^sexta-feira, 15/);
};

const changes: Change[] = [
  {
    what: 'new dates',
    path: '/reschedule',
    begin: moveDates,
    press: 'Confirmar datas',
    success: 'O prazo foi editado com sucesso',
    failure: 'Erro ao editar o prazo da atividade',
    isLookedFor: true,
    isMade: (activity) => activity?.end_date === '2026-05-15T23:59:59',
  },
  {
    what: 'an early end',
    path: '/prematurely-end',
    begin: (teacher) => teacher.choose('Rios', 'Encerrar atividade'),
    answer: 'Encerrar',
    success: 'A atividade foi encerrada com sucesso',
    failure: 'Erro ao encerrar a atividade',
    isLookedFor: true,
    isMade: (activity) => activity?.end_date?.startsWith('2026-05-12') === true,
  },
  {
    what: 'another situation',
    path: '/change-intended-situation',
    async begin(teacher) {
      await moveDates(teacher);
      await teacher.press('Confirmar datas');
      await teacher.wait();
    },
    press: 'Sim, eu quero',
    success: 'A atividade foi alterada com sucesso!',
    failure: 'Erro ao alterar a atividade',
    isLookedFor: true,
    isMade: (activity) => activity?.intended_situation === 'home',
  },
  {
    what: 'an export',
    path: '/export',
    async begin(teacher) {
      act(() => void teacher.store().dispatch(googleAuthSuccess('google-refresh-token')));
      await teacher.choose('Rios', 'Exportar atividade');
    },
    press: 'Exportar Agora',
    failure: 'Erro ao exportar atividade',
    isMade: (activity) => Boolean(activity?.google_drive_uri),
  },
  {
    what: 'a deletion',
    path: '/homeworks/',
    begin: (teacher) => teacher.choose('Rios', 'Excluir atividade'),
    answer: 'Excluir',
    failure: 'Erro ao atualizar os dados.',
    isMade: (activity) => !activity,
  },
];

async function openBefore({ begin }: Change) {
  const line = openEmptyLine();
  giveClass(line, {}).intended_situation = 'classroom';
  const teacher = await openClass(line);
  await begin(teacher);
  line.takeReceived();
  return { ...teacher, line, find: () => line.school.state.activities.at(0) };
}

/** What the card should say about an activity. Null if the school no longer has it. */
function tellCard(activity?: WrittenActivity) {
  if (!activity) return null;
  const isOver = Date.parse(activity.end_date ?? '') <= Date.now();
  const place = activity.intended_situation === 'home' ? 'Casa' : 'Sala';
  return [`Exercícios para ${place}`, isOver ? 'Encerrada' : 'Em andamento', `${activity.end_date?.slice(8, 10)} mai`];
}

const faults: [how: string, fault: Fault][] = [
  ['the line breaks', { kind: 'lost request' }],
  ['the school refuses', { kind: 'refusal', status: 500 }],
  ['the reply is lost', { kind: 'lost reply' }],
  ['the school says nothing', { kind: 'slow reply', ms: 600_000 }],
];

describe.each(changes)('$what', (change) => {
  const finish = async ({ press, answer }: Teacher) =>
    change.press ? press(change.press) : answer(change.answer ?? '');

  test.each(faults)(
    'is not told as made unless the app knows when %s, and the card shows what the school holds',
    async (_, fault) => {
      const teacher = await openBefore(change);
      teacher.line.fault(fault, change.path);
      await finish(teacher);
      await teacher.wait(100_000);
      const isFound = change.isLookedFor && change.isMade(teacher.find());
      expect(teacher.readNotice()).toBe(isFound ? change.success : change.failure);
      expect(teacher.view().queryAllByLabelText('Carregando')).toEqual([]);
      const card = teacher.readCard('Rios');
      const expected = tellCard(teacher.find());
      if (expected) for (const text of expected) expect(card).toContain(text);
      else expect(card).toBeNull();
    },
  );

  test('is made once by two quick presses, and also when the list is left midway', async () => {
    const teacher = await openBefore(change);
    teacher.line.fault({ kind: 'slow reply', ms: 5000 }, change.path);
    if (change.press) {
      const [button] = teacher.view().getAllByText(change.press);
      if (button) for (let times = 0; times < 2; times += 1) fireEvent.press(button);
      await teacher.wait();
    } else await finish(teacher);
    await teacher.followLink();
    await teacher.wait(10_000);
    expect(teacher.line.takeReceived().filter(({ path }) => path.includes(change.path))).toHaveLength(1);
    expect(change.isMade(teacher.find())).toBe(true);
    expect(teacher.readNotice()).not.toBe(change.failure);
  });
});
