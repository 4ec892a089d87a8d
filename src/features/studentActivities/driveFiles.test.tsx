import '@/actions/testing/pretendAll';
import { act } from '@testing-library/react-native';
import { googleAuthSuccess } from '@/actions/googleDrive/googleAuth';
import { openLine } from '@/actions/testing/openLine';
import type { ActivityType } from '@/model/records/activity';
import { device } from '@/platform/pretend/pretend';
import { giveActivity, openStudentDevice } from './testing/openStudentDevice';

const question = /^Permitir que qualquer pessoa com o link/;

/** A student in an activity that is answered with files, who has let the app into their Google Drive. */
async function open(type: ActivityType, endsIn?: number) {
  const line = openLine();
  const activity = giveActivity(line, type, { answerKind: 'google_drive_file', endsIn });
  const student = await openStudentDevice(line, activity.id);
  await student.begin();
  act(() => void student.store().dispatch(googleAuthSuccess('google-refresh-token')));
  const received: ReturnType<typeof line.takeReceived> = [];
  const readReceived = (part: RegExp) => {
    received.push(...line.takeReceived());
    return received.filter(({ method, path }) => part.test(`${method} ${path}`));
  };
  return {
    ...student,
    line,
    async choose(...names: string[]) {
      await student.press(
        student.sees('Adicionar mais arquivos') ? 'Adicionar mais arquivos' : /^Responda com arquivos/,
      );
      for (const name of names) await student.press(name);
      await student.press('Adicionar');
    },
    countShared: () => readReceived(/^POST .*\/permissions$/).length,
    /** Whether the school holds an answer with a file of this name. */
    isHandedIn: (name: string) => readReceived(/^(POST|PUT|PATCH) /).some(({ body }) => body.includes(name)),
  };
}

test.each<[ActivityType, 'chosen' | 'handed in']>([
  ['homework', 'chosen'],
  ['exam', 'chosen'],
  ['assignment', 'handed in'],
])(
  'the files of a %s can be read by its teacher: their student is asked once, when they are %s',
  async (type, moment) => {
    const student = await open(type);
    const decide = async () => {
      const isAsked = student.sees(question);
      if (isAsked) await student.press('Permitir');
      return isAsked;
    };
    await student.choose('A água.pdf', 'A água, tabela');
    expect(await decide()).toBe(moment === 'chosen');
    await student.handIn();
    expect(await decide()).toBe(moment === 'handed in');
    expect(student.look()).toMatch(/entregue/i);
    expect(student.countShared()).toBe(2);
    expect(student.isHandedIn('A água, tabela')).toBe(true);
  },
);

test('a file that could not be shared is asked about until its student decides, and later ones by themselves', async () => {
  const student = await open('homework');
  student.line.fault({ kind: 'refusal', status: 500 }, '/permissions');
  await student.choose('A água.pdf');
  await student.press('Permitir');
  expect(device.alerts[0]?.message).toContain('Tente novamente!');
  act(() => device.press('Fechar'));
  await student.press('Permitir');
  expect([student.sees(question), student.countShared()]).toEqual([false, 1]);
  await student.choose('A água, tabela');
  await student.press('Permitir');
  await student.choose('A água, seminário');
  await student.press('Não alterar as permissões');
  expect([student.sees(question), student.countShared()]).toEqual([false, 2]);
  await student.handIn();
  expect(student.isHandedIn('A água, seminário')).toBe(true);
});

test('an exam that ends while the question stands is handed in with its files', async () => {
  const student = await open('exam', 120_000);
  await student.choose('A água.pdf');
  expect(student.sees(question)).toBe(true);
  await student.wait(180_000);
  expect(student.isHandedIn('A água.pdf')).toBe(true);
  expect(student.sees(question)).toBe(false);
});
