import '@/actions/testing/pretendAll';
import { act } from '@testing-library/react-native';
import { sync } from '@/actions/activities/activitySync';
import { logout } from '@/actions/login';
import { openLine } from '@/actions/testing/openLine';
import { hasUnsavedForm } from '@/common/unsavedWork';
import { fetchResources } from '@/data/resources/fetchResources';
import { getHomeworksResourceSelector } from '@/data/selectors/homeworks';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { getSyllabiResource } from '@/data/selectors/syllabusResources';
import { device } from '@/platform/pretend/pretend';
import { openWizard } from './testing/openWizard';

type Wizard = Awaited<ReturnType<typeof openWizard>>;

const pages = [/^Questões/, 'Momento', 'Turmas', 'Resumo'];

/** Chooses two questions for home, one of them to be answered with a photo, and goes on to a page. */
async function goTo(caio: Wizard, page: number) {
  await caio.tick(1, 2);
  await caio.press('FOTO');
  await caio.press('SALVAR');
  if (page > 0) await caio.press('CONTINUAR');
  if (page > 0) await caio.press('Em casa');
  if (page > 1) await caio.press('CONTINUAR');
  if (page > 2) await caio.schedule('6º A');
  if (page > 2) await caio.press('CONTINUAR');
  expect(caio.sees(pages[page] ?? '')).toBe(true);
}

/** Whether the list of the teacher has the draft, with all that was chosen. */
function isAmongDrafts(caio: Wizard, page: number) {
  const state = caio.store().getState();
  const interval = getSelectedSyllabusInterval(state);
  const listed = interval && getHomeworksResourceSelector(interval)(state).data;
  const drafts = Object.values({ ...listed, ...state.homeworks }).filter(
    (one) => one.isDraft && one.chapterIds[0] === caio.chapterId,
  );
  const [draft] = drafts;
  return (
    drafts.length === 1 &&
    draft?.exerciseIds.length === 2 &&
    Object.values(draft.answerKindByExerciseId).sort().join() === ',photo' &&
    draft.intendedSituation === (page > 0 ? 'home' : null)
  );
}

const leaveFront = async (caio: Wizard) => {
  await act(async () => device.state('background'));
  await caio.wait();
};

const ends: Record<string, (caio: Wizard) => Promise<unknown>> = {
  async 'the app is killed behind another one'(caio) {
    await leaveFront(caio);
    caio.kill();
    device.state('active');
    await caio.restart();
  },
  async 'the screens are replaced'(caio) {
    await caio.followLink();
  },
  async 'the teacher signs out, and in again'(caio) {
    const { dispatch } = caio.store();
    await act(() => caio.line.waitFor(dispatch(logout())));
    act(() => void dispatch({ type: 'LOGIN_SUCCESS', data: caio.user }));
    await act(() => caio.line.waitFor(dispatch(sync())));
  },
  async 'the session runs out'(caio) {
    const { dispatch } = caio.store();
    for (let times = 0; times < 20; times += 1)
      caio.line.fault({ kind: 'refusal', status: 401, body: {} }, '/activities');
    await act(() => caio.line.waitFor(dispatch(logout())));
    caio.line.repair();
    act(() => void dispatch({ type: 'LOGIN_SUCCESS', data: caio.user }));
  },
};

test.each(Object.keys(ends))('whichever page is open when %s, the selection is among the drafts', async (name) => {
  const kept: boolean[] = [];
  for (const page of pages.keys()) {
    const caio = await openWizard({ line: openLine() });
    await goTo(caio, page);
    await ends[name]?.(caio);
    kept.push(isAmongDrafts(caio, page));
  }
  expect(kept).toEqual([true, true, true, true]);
});

test('the wizard stays on the screen when its syllabus leaves the list, and under what a link opens', async () => {
  const caio = await openWizard();
  const { school } = caio.line;
  await goTo(caio, 3);
  expect(hasUnsavedForm()).toBe(true);
  school.state.syllabi = school.state.syllabi.filter(({ id }) => id !== caio.syllabusId);
  const { dispatch, getState } = caio.store();
  const refresh = fetchResources([getSyllabiResource(getState())], dispatch, getState().user, { force: true });
  await act(() => caio.line.waitFor(refresh));
  expect(getSyllabiResource(getState()).data?.some(({ id }) => id === caio.syllabusId)).toBe(false);

  // Android's button leads back page by page. On the first page the app asks before the wizard closes.
  for (const page of pages.toReversed()) {
    expect(caio.sees(page)).toBe(true);
    await caio.back();
  }
  await caio.answer('Voltar');
  expect(caio.sees('Questões (2 selecionadas)')).toBe(true);
  await caio.back();
  await caio.answer('Ok');
  expect([caio.sees('Início'), isAmongDrafts(caio, 1)]).toEqual([true, true]);
});

test('what only the app had kept goes when the teacher chooses nothing after all', async () => {
  const caio = await openWizard();
  await caio.tick(1, 3);
  await leaveFront(caio);
  act(() => device.state('active'));
  await caio.tick(1, 3);
  await caio.press('Voltar à tela anterior');
  await caio.wait(10_000);
  expect([caio.sees('Início'), device.alerts, caio.held()]).toEqual([true, [], []]);
  expect(Object.values(caio.store().getState().homeworks).filter(({ isDraft }) => isDraft)).toEqual([]);
});

test('offline after a new start the wizard opens, and its draft reaches the school with the line', async () => {
  const caio = await openWizard();
  caio.kill();
  caio.line.setOnline(false);
  await caio.restart();
  caio.setOnline(false);
  await caio.tick(1, 3);
  await caio.press('Voltar à tela anterior');
  await caio.answer('Ok');
  expect([caio.readNotice(), caio.held()]).toEqual(['Sem conexão à Internet', []]);
  caio.setOnline(true);
  await caio.wait(10_000);
  expect(caio.held()).toMatchObject([{ to: 'draft', questions: 2 }]);
});
