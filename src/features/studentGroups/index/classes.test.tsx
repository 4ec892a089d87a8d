import { inspect } from 'node:util';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { type openApp, stopClock } from '@/actions/testing/openApp';
import { openSignedIn } from '@/app/testing/openSignedIn';
import { IsOnScreenContext } from '@/kit/gates/useReturn';
import { seeDialog } from '@/kit/testing/seeDialog';
import { device } from '@/platform/pretend/pretend';
import { StudentGroupIndexScene } from './StudentGroupIndexScene';

// The clock stands at ten on a Tuesday.
beforeEach(stopClock);
afterEach(() => jest.useRealTimers());

async function openClasses(...person: Parameters<typeof openSignedIn>) {
  const app = await openSignedIn(...person);
  const draw = (isOnScreen: boolean) => (
    <IsOnScreenContext value={isOnScreen}>
      <StudentGroupIndexScene navigator={app.navigator} />
    </IsOnScreenContext>
  );
  const redraw = app.show(draw(true));
  await screen.findAllByRole('button', { name: / ano$/ });
  await app.settle();
  const comeBack = async () => {
    redraw(draw(false));
    redraw(draw(true));
    await app.settle();
  };
  return { ...app, comeBack };
}

/** Gives this code to all classes that can be joined. */
const withToken = async (reply: Response, token: string) => {
  const groups: object[] = await reply.json();
  return Response.json(groups.map((group) => ({ ...group, token })));
};

const cards = () => screen.getAllByRole('button', { name: / ano$/ }).map(({ props }) => props.children);
const press = (text: string | RegExp, place = 0) => fireEvent.press(screen.getAllByText(text)[place] ?? screen.root);

it('leads a student from each subject to its chapter under way, and to its chapters', async () => {
  const { opened, settle } = await openClasses('lia');
  expect(cards()).toContain('Matemática 6º ano');
  press(/^- Cap\. \d\d iniciado$/);
  press('Conteúdo', 1);
  fireEvent.press(screen.getByRole('search'));
  await settle();
  const [chapter, overview, search] = opened;
  expect(chapter?.screen).toBe('ChapterOverview');
  expect(Object.keys(chapter?.props ?? {}).sort()).toEqual([
    'chapterId',
    'initialTab',
    'studentGroupId',
    'studentGroupTags',
    'syllabusId',
  ]);
  expect(overview).toMatchObject({ screen: 'StudentGroupOverview', props: { initialTabKey: 'content' } });
  expect(search?.screen).toBe('SearchChapter');
});

/** Moves these subjects to a class that the student has left. */
const leaveClassOf =
  (subjects: RegExp) =>
  ({ school }: Awaited<ReturnType<typeof openApp>>) => {
    device.school(async (request) => {
      const reply = await school.fetch(request);
      if (!request.url.includes('/syllabi?')) return reply;
      const syllabi: { display_name: string }[] = await reply.json();
      const student_group_ids = school.state.studentGroups.flatMap(({ id, name }) => (name === '6º B' ? id : []));
      return Response.json(
        syllabi.map((one) => (subjects.test(one.display_name) ? { ...one, student_group_ids } : one)),
      );
    });
  };

it('leaves out the subject whose class the student has left, and no other', async () => {
  await openClasses('lia', leaveClassOf(/Ciências/));
  expect(cards()).toContain('Matemática 6º ano');
  expect(cards()).not.toContain('Ciências 6º ano');
});

it('offers to activate material to a student who has left every class', async () => {
  const { navigator, opened, show } = await openSignedIn('lia', leaveClassOf(/./));
  show(<StudentGroupIndexScene navigator={navigator} />);
  fireEvent.press(await screen.findByText('Ativar material'));
  await waitFor(() => expect(opened).toEqual([{ screen: 'InviteTokenValidation' }]));
});

it('opens the meeting of a class whole, and tells no service the way in', async () => {
  const { settle } = await openClasses('lia', ({ school }) => {
    const meetings = school.state.syllabi.flatMap((syllabus) => syllabus.video_conferences);
    for (const meeting of meetings) meeting.link = 'meet.example/j/9?pwd=x';
  });
  device.opened = [];
  device.told.length = 0;
  press('- Acessar');
  await settle();
  expect(device.opened).toEqual(['https://meet.example/j/9?pwd=x']);
  const told = inspect(device.told, { depth: 9 });
  expect([told.includes("link: 'meet.example'"), told.includes('/j/9')]).toEqual([true, false]);
});

it('says of a chapter under way that it needs a network, while it does not lie on the device', async () => {
  const { dispatch, opened, settle, state } = await openClasses('lia');
  act(() => void dispatch({ type: 'CONNECTION_STATUS_CHANGED', isOnline: false }));
  press(/^- Cap\. \d\d iniciado$/);
  await settle();
  expect([opened, state().alerts.noConnectionModal]).toEqual([[], true]);
});

it('shows the subjects without what could not be fetched, and says so', async () => {
  const { comeBack, state } = await openClasses('lia', ({ school }) => {
    device.school((request) =>
      /summaries-for-me|extra-contents/.test(request.url) ? new Response('', { status: 503 }) : school.fetch(request),
    );
  });
  expect(cards()).toContain('Matemática 6º ano');
  expect(screen.queryByText(/iniciado$|Nada novo/)).toBeNull();
  expect(state().notification?.message).toBe('Erro ao atualizar os dados.');

  device.school(() => new Promise(() => {}));
  await comeBack();
  expect(cards()).toContain('Matemática 6º ano');
});

it('does not wait for a school that is silent about what the subjects can do without', async () => {
  const { state } = await openClasses('lia', ({ school }) => {
    device.school((request) =>
      /summaries-for-me|extra-contents/.test(request.url) ? new Promise(() => {}) : school.fetch(request),
    );
  });
  expect(cards()).toContain('Matemática 6º ano');
  // Once the unanswered requests have failed, a notice says so. The subjects must be there before that.
  expect(state().notification?.message).toBeUndefined();
});

it('draws no card for what concerns nobody, and asks for nothing again on a second visit', async () => {
  const { dispatch, settle, countDraws, comeBack, school } = await openClasses('lia');
  const before = countDraws();
  act(() => void dispatch({ type: 'TRIGGER_NO_CONNECTION_MODAL' }));
  await settle();
  expect(countDraws()).toBe(before);

  const asked: string[] = [];
  device.school((request) => {
    asked.push(request.url);
    return school.fetch(request);
  });
  await comeBack();
  expect(asked).toEqual([]);
});

it('narrows the classes of a teacher to one school unit', async () => {
  const { state } = await openClasses('caio');
  const before = cards();
  fireEvent.press(screen.getByTestId('touchable-toolbar-header'));
  await seeDialog();
  const units = screen.getAllByText(/^[A-Z]\p{L}+$/u).map(({ props }) => props.children);
  const other = units.find(
    (name) => name !== state().studentGroupFilter.selectedSchoolUnit && screen.queryByTestId(name),
  );
  fireEvent.press(screen.getByTestId(other));
  await waitFor(() => expect(state().studentGroupFilter.selectedSchoolUnit).toBe(other));
  expect(cards()).not.toEqual(before);
});

const enter = (code: string) => {
  fireEvent.changeText(screen.getByPlaceholderText('Código'), code);
  press(/entrar para a turma/i);
};

it('lets a student join another class by its code, and again after a failure', async () => {
  let isDown = true;
  const joined: string[] = [];
  let answer = () => {};
  const answered = new Promise<void>((resolve) => {
    answer = resolve;
  });
  const { settle } = await openClasses('lia', ({ school }) => {
    device.school(async (request) => {
      if (/\/join$/.test(request.url)) {
        joined.push(request.url);
        if (isDown) return new Response('', { status: 503 });
        await answered;
      }
      const reply = await school.fetch(request);
      return request.url.includes('available') ? withToken(reply, 'abcd') : reply;
    });
  });
  fireEvent.press(screen.getByRole('button', { name: 'Precisa entrar em uma turma nova?' }));
  await seeDialog();
  enter('zzzz');
  await settle();
  expect(screen.getByText(/Código inválido/)).toBeTruthy();
  enter('ABcd');
  await seeDialog();
  press(/confirmar/i);
  await settle();
  expect(screen.getByText(/Não foi possível entrar na turma agora/)).toBeTruthy();
  isDown = false;
  press(/confirmar/i);
  press(/confirmar/i);
  await settle();
  expect(joined).toHaveLength(2);
  answer();
  await settle();
});

it('looks for the code of a class until the bad line has brought the list, unless the older one holds it', async () => {
  let token = 'aaaa';
  let isDown = false;
  const { settle } = await openClasses('lia', ({ school }) => {
    device.school(async (request) => {
      if (!request.url.includes('available')) return school.fetch(request);
      return isDown ? new Response('', { status: 503 }) : withToken(await school.fetch(request), token);
    });
  });
  isDown = true;
  const open = () => {
    fireEvent.press(screen.getByRole('button', { name: 'Precisa entrar em uma turma nova?' }));
    return seeDialog();
  };
  await open();
  enter('aaaa');
  await settle();
  expect(screen.getByText('Turma selecionada:')).toBeTruthy();
  await seeDialog();
  press(/cancelar/i);
  await settle();

  await open();
  enter('bbbb');
  await settle();
  expect(screen.queryByText(/Código inválido/)).toBeNull();
  expect(screen.getByText('Problema de conexão com a internet.')).toBeTruthy();
  press(/cancelar/i);
  await settle();
  expect(screen.queryByPlaceholderText('Código')).toBeNull();

  await open();
  enter('bbbb');
  await settle();
  [isDown, token] = [false, 'bbbb'];
  expect(await screen.findByText('Turma selecionada:', {}, { timeout: 120_000 })).toBeTruthy();
});
