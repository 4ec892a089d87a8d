import '@/actions/testing/pretendAll';
import { Image } from 'react-native';
import { find } from '@/actions/testing/openAs';
import { type Fault, openLine } from '@/actions/testing/openLine';
import { openDevice } from '@/app/testing/openDevice';

const minute = 60_000;
const started = 'Concluir capítulo';
const concluded = 'Capítulo concluído';

/** A chapter that 6º A has not begun, in front of two people who may set how far the class is. */
async function openChapter() {
  jest.spyOn(Image, 'getSize').mockReturnValue(undefined as never);
  const line = openLine();
  const { state } = line.school;
  const { id: user_id } = find(state.users, { username: 'caio' });
  const { id: membership_id } = find(state.memberships, { user_id });
  // Caio has rated this chapter already: so he isn't asked to when he concludes it.
  const { chapter_id: chapterId, syllabus_id: syllabusId } = find(state.chapterRatings, { membership_id });
  const { id: studentGroupId } = find(state.studentGroups, { name: '6º A' });
  const props = { chapterId, syllabusId, studentGroupId };
  state.chapterProgress = [];
  const open = async (username: string) => {
    const person = await openDevice(line, username, { screen: 'ChapterOverview', props });
    return {
      ...person,
      async set(to: 'INICIAR' | 'CONCLUIR') {
        const button = [started, concluded, 'Iniciar com a turma'].find(person.sees) ?? '';
        for (const text of [button, /^6º A/, to, 'SALVAR']) await person.press(text);
      },
    };
  };
  return {
    line,
    caio: await open('caio'),
    rosa: await open('rosa'),
    held: () => state.chapterProgress.map((one) => (one.check_out_date ? concluded : started)).join(),
  };
}

type Chapter = Awaited<ReturnType<typeof openChapter>>;

test('only who has seen that a class has concluded a chapter sets it back, and then it stays so', async () => {
  const { caio, rosa, held } = await openChapter();
  await caio.set('CONCLUIR');
  expect(rosa.sees('Iniciar com a turma')).toBe(true);
  await rosa.set('INICIAR');
  expect([held(), rosa.sees(concluded), rosa.sees(/^Capítulo iniciado com/)]).toEqual([concluded, true, false]);

  await rosa.wait(minute);
  await rosa.press('Fechar modal');
  await rosa.set('INICIAR');
  expect([held(), rosa.sees(/^Capítulo iniciado com/)]).toEqual([started, true]);
  await rosa.wait(15 * minute);
  expect(held()).toBe(started);
});

const faults: [string, path: string, Fault, goOn: (chapter: Chapter) => Promise<void>][] = [
  ['whose reply is lost', '/check_out', { kind: 'lost reply' }, ({ caio }) => caio.set('CONCLUIR')],
  [
    'while an older request is still on its way',
    '/check_in',
    { kind: 'late work', ms: minute, isSilent: false },
    async ({ caio, held }) => {
      await caio.set('INICIAR');
      expect(caio.sees('Ocorreu algum erro.')).toBe(true);
      await caio.press('Fechar');
      await caio.set('CONCLUIR');
      await caio.wait(minute);
      expect(held()).toBe(started);
      await caio.wait(3 * minute);
    },
  ],
  [
    'in the seconds in which a colleague starts it',
    '/check_in',
    { kind: 'slow request', ms: 12_000 },
    async ({ caio, rosa, held }) => {
      await rosa.set('INICIAR');
      await caio.set('CONCLUIR');
      expect(held()).toBe(concluded);
      await caio.wait(3000);
      expect(held()).toBe(started);
      await caio.wait(20_000);
    },
  ],
];

test.each(faults)('a chapter stays concluded %s, and its teacher reads so', async (_, path, fault, goOn) => {
  const chapter = await openChapter();
  chapter.line.fault(fault, path);
  await goOn(chapter);
  expect([chapter.held(), chapter.caio.sees(concluded)]).toEqual([concluded, true]);
});

test('who comes back to a chapter reads what a colleague has set a minute ago', async () => {
  const { caio, rosa } = await openChapter();
  await rosa.set('CONCLUIR');
  await caio.leave();
  await caio.wait(minute);
  await caio.press('Início');
  expect(caio.sees(concluded)).toBe(true);
});
