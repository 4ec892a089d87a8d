/*
 * Runs the class screen inside a signed-in app against a pretend school. `openClass` is the common
 * path: it signs in, finds the subject by its title, shows the screen and waits until nothing is
 * loading. The tests then read the tabs and the header, press what a user would press, and check
 * which screens were opened. Some replace the school's replies beforehand to try failures and
 * missing records.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { stopClock } from '@/actions/testing/openApp';
import { openSignedIn } from '@/app/testing/openSignedIn';
import { getSyllabiResource } from '@/data/selectors/syllabusResources';
import { EscapablePermanentErrorComponent } from '@/kit/feedback/errorViews';
import { MissingRecordHandler } from '@/kit/gates/MissingRecordHandler';
import { seeDialog } from '@/kit/testing/seeDialog';
import { isChapterOnDevice } from '@/offline/chapterFiles';
import { device } from '@/platform/pretend/pretend';
import { StudentGroupOverviewScreen } from './StudentGroupOverviewScreen';

// Only `isChapterOnDevice` is replaced; the rest of the module stays real. By default no chapter
// lies on the device, and a test can change that for a single call.
jest.mock('@/offline/chapterFiles', () => ({
  ...jest.requireActual('@/offline/chapterFiles'),
  isChapterOnDevice: jest.fn(async () => false),
}));

// The clock stands at ten on a Tuesday.
beforeEach(stopClock);
afterEach(() => jest.useRealTimers());

/**
 * Given as `onCrash`, it throws the error on, so that a crash isn't taken for the view of a
 * missing record.
 */
const fail = (error: unknown) => {
  throw error;
};

/**
 * `props` are spread last and so can replace the tab or name a class.
 */
async function openClass(username: string, title: string, props = {}, prepare?: Parameters<typeof openSignedIn>[1]) {
  const app = await openSignedIn(username, prepare);
  // For a title that no syllabus has, such as "gone", the title itself serves as an unknown id
  // further down.
  const syllabus = getSyllabiResource(app.state()).data?.find((one) => one.title === title);
  const { navigator } = app;
  const error = <EscapablePermanentErrorComponent buttonType="close" onEscape={() => navigator.pop()} />;
  app.show(
    <MissingRecordHandler onCrash={fail} whenGone={error}>
      <StudentGroupOverviewScreen
        navigator={navigator}
        initialSyllabusId={syllabus?.id ?? title}
        initialTabKey="content"
        {...props}
      />
    </MissingRecordHandler>,
  );
  // Settles at least once, and again while a loading label is left, because the screen loads in
  // steps: the end of one can start the next.
  do await app.settle();
  while (screen.queryByLabelText('Carregando'));
  return app;
}

/**
 * The test ids end in the tab's title, so "tab-selector-Mural" is read as "Mural".
 */
const tabs = () => screen.getAllByRole('tab').map(({ props }) => props.testID.replace('tab-selector-', ''));
const selectedTab = () => screen.getByRole('tab', { selected: true }).props.testID.replace('tab-selector-', '');
/**
 * `place` chooses among several matches. Without any match `getAllByText` throws by itself.
 */
const press = (text: string | RegExp, place = 0) => fireEvent.press(screen.getAllByText(text)[place] ?? screen.root);

// The second and fourth rows both end at the first tab, for different reasons: a student has no
// "Acompanhar" at all, while the teacher has "Atividades" but a class can't be opened at it.
it.each([
  ['lia', 'content', ['Mural', 'Conteúdo', 'Atividades'], 'Conteúdo'],
  ['lia', 'teacher-overview', ['Mural', 'Conteúdo', 'Atividades'], 'Mural'],
  ['caio', 'teacher-overview', ['Mural', 'Conteúdo', 'Atividades', 'Acompanhar'], 'Acompanhar'],
  ['caio', 'activities-overview', ['Mural', 'Conteúdo', 'Atividades', 'Acompanhar'], 'Mural'],
])('opens for %s at "%s"', async (username, initialTabKey, offered, selected) => {
  await openClass(username, 'Ciências 6º ano', { initialTabKey });
  expect([tabs(), selectedTab()]).toEqual([offered, selected]);
});

it('names the school unit of a class where there are several, and none for a class that has none', async () => {
  const name = () => screen.getByTestId('touchable-toolbar-header');
  await openClass('caio', 'Ciências 6º ano');
  // The unit may be any single word of letters; `\p{L}` needs the `u` flag.
  expect(name()).toHaveTextContent(/^6º A - \p{L}+ - Ciências 6º ano/u);
  screen.unmount();
  await openClass('caio', 'Ciências 6º ano', {}, ({ school }) =>
    device.school(async (request) => {
      // Passes every request on, and changes only a successful reply to an address ending in
      // "student_groups". Just "6º A" loses its unit; the other classes keep theirs.
      const reply = await school.fetch(request);
      if (!/student_groups$/.test(request.url) || !reply.ok) return reply;
      const groups: { name: string }[] = await reply.json();
      return Response.json(groups.map((group) => (group.name === '6º A' ? { ...group, school_unit: null } : group)));
    }),
  );
  expect(name()).toHaveTextContent(/^6º A - Ciências 6º ano/);
});

it('leads to each chapter of another subject, chosen in the header', async () => {
  const { opened, settle } = await openClass('lia', 'Ciências 6º ano');
  fireEvent.press(screen.getByTestId('touchable-toolbar-header'));
  await seeDialog();
  press(/^Matemática 6º ano - /);
  await settle();
  press('Frações no dia a dia');
  await settle();
  // `toMatchObject` ignores further props, but the array must hold exactly one screen.
  expect(opened).toMatchObject([{ screen: 'ChapterOverview', props: { initialTab: 'content' } }]);
});

it('opens without a network what lies on the device, and says of the rest that it needs one', async () => {
  const { dispatch, opened, settle, state } = await openClass('lia', 'Matemática 6º ano');
  // The connection goes only after the chapters are listed. `void` keeps the callback from
  // returning a value that `act` might await.
  act(() => void dispatch({ type: 'CONNECTION_STATUS_CHANGED', isOnline: false }));
  press('Frações no dia a dia');
  await settle();
  expect([opened, state().alerts.noConnectionModal]).toEqual([[], true]);

  // Holds for one call, so the same press that raised the dialog before now opens the chapter.
  jest.mocked(isChapterOnDevice).mockResolvedValueOnce(true);
  press('Frações no dia a dia');
  await settle();
  expect(opened).toHaveLength(1);
});

it('lists the chapters without what could not be fetched', async () => {
  // The pattern matches "students" but not "student_groups", so the classes still arrive while the
  // other two requests fail.
  const { state } = await openClass('lia', 'Matemática 6º ano', {}, ({ school }) => {
    device.school((request) =>
      /summaries-for-me|students/.test(request.url) ? new Response('', { status: 503 }) : school.fetch(request),
    );
  });
  expect(screen.getByText('Frações no dia a dia')).toBeTruthy();
  expect(state().notification?.message).toBe('Erro ao atualizar os dados.');
});

/**
 * The request succeeds with an empty list, so what is tested is the lack of a selected interval,
 * not a failed fetch.
 */
const noIntervals: Parameters<typeof openSignedIn>[1] = ({ school }) =>
  device.school((request) => (/syllabus.intervals/.test(request.url) ? Response.json([]) : school.fetch(request)));
// Each row lacks a different record: the syllabus, the class by id, the class by tags, or the
// interval. All of them must end in the same view with a way back.
it.each([
  ['somebody else’s subject', 'gone', {}, undefined],
  ['a deleted class', 'Ciências 6º ano', { initialStudentGroupId: 'gone' }, undefined],
  ['a class that its tags no longer name', 'Ciências 6º ano', { initialStudentGroupTags: [] }, undefined],
  ['a year without any interval', 'Ciências 6º ano', {}, noIntervals],
])('leads back from a link to %s', async (_, title, props, prepare) => {
  const { opened } = await openClass('lia', title, props, prepare);
  fireEvent.press(screen.getByLabelText('Voltar à tela anterior'));
  expect(opened).toEqual([{ screen: 'Home' }]);
});
