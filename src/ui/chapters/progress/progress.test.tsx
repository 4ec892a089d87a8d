import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { loginWithEmailAndPass } from '@/actions/login';
import { openApp, stopClock } from '@/actions/testing/openApp';
import { fetchResources } from '@/data/resources/fetchResources';
import { getChapterSummariesResourceSelector } from '@/data/selectors/chapterSummaries';
import { getOrganizationStudentGroupsResource } from '@/data/selectors/studentGroups';
import { getRoleSyllabusIntervalsResource, getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { getSyllabiResource } from '@/data/selectors/syllabusResources';
import { NavigatorContext } from '@/kit/contexts/NavigatorContext';
import type { ScreenNavigator } from '@/kit/navigation';
import { seeDialog } from '@/kit/testing/seeDialog';
import { LineFollowerContext } from '@/kit/typing/lineFollower';
import { device } from '@/platform/pretend/pretend';
import { CurrentStudentGroupContext } from '../../studentGroups/CurrentStudentGroupContext';
import { ChapterProgress } from './ChapterProgress';
import { RateChapterContent } from './RateChapterContent';

// The clock stands at ten on a Tuesday.
beforeEach(stopClock);
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

/** Shows a teacher the progress of a chapter that the class 6º B has not begun. */
async function openChapter({ hasRatingScreen = false, hasOtherClasses = false } = {}) {
  const app = await openApp();
  await app.dispatch(loginWithEmailAndPass('caio', 'beira-rio'));
  const { dispatch, school, state } = app;
  const needed = [getRoleSyllabusIntervalsResource, getOrganizationStudentGroupsResource];
  for (const resource of needed) await fetchResources([resource(state())], dispatch, state().user);
  await app.settle();
  const membershipId = state().user.membershipId;
  const features = hasRatingScreen ? [{ name: 'teacher-chapter-rating' }] : [];
  dispatch({ type: 'FEATURES_RECEIVED', featuresByMembershipId: { [membershipId]: features } });

  const interval = getSelectedSyllabusInterval(state());
  const syllabus = getSyllabiResource(state()).data?.find(({ title }) => title === 'Ciências 6º ano');
  const group = Object.values(getOrganizationStudentGroupsResource(state()).data ?? {}).find(
    ({ name }) => name === '6º B',
  );
  const chapterId = syllabus?.periods.flatMap(({ chapterPlans }) => chapterPlans).at(-1)?.chapterId;
  if (!interval || !syllabus || !group || !chapterId) throw new Error('The sample school lacks them');
  await fetchResources([getChapterSummariesResourceSelector(interval)(state())], dispatch, state().user);

  const sent: string[] = [];
  let isDown = false;
  device.school((request) => {
    if (request.method !== 'GET') sent.push(new URL(request.url).pathname.replace(/^.*\/(?=[a-z_-]+$)/, ''));
    return isDown ? new Response('', { status: 503 }) : school.fetch(request);
  });
  const openRating = jest.fn();
  const ofOneClass = { ...syllabus, studentGroupIds: [group.id, 'deleted'] };
  render(
    <Provider store={app.store as never}>
      <NavigatorContext value={{} as ScreenNavigator}>
        <CurrentStudentGroupContext value={group.id}>
          <ChapterProgress
            actionOrigin="Home"
            chapterId={chapterId}
            isSyllabusIntervalCurrent
            modalMinHeight={400}
            navigateToChapterRatingScene={openRating}
            syllabus={hasOtherClasses ? syllabus : ofOneClass}
          />
        </CurrentStudentGroupContext>
      </NavigatorContext>
    </Provider>,
  );
  const settle = () => act(app.settle);
  await settle();
  return {
    ...app,
    sent,
    openRating,
    cutLine(to: boolean) {
      isDown = to;
    },
    async press(...texts: (string | RegExp)[]) {
      for (const text of texts) {
        await seeDialog();
        fireEvent.press(await waitFor(() => screen.queryByTestId(text) ?? screen.getByText(text)));
        await settle();
      }
    },
    isPinned: () =>
      state().collections.objects[syllabus.collectionId]?.chapterDescriptions.find(({ id }) => id === chapterId)
        ?.pinned,
  };
}

it('starts a chapter with a class and keeps it on the device, once the school has said so', async () => {
  const { cutLine, isPinned, press } = await openChapter();
  expect(screen.queryByText('Andamento do capítulo com cada turma')).toBeNull();
  cutLine(true);
  await press('Iniciar com a turma', 'INICIAR', 'SALVAR');
  expect(await screen.findByText('Ocorreu algum erro.')).toBeTruthy();
  await press('Fechar');
  expect(screen.getByText('Iniciar com a turma')).toBeTruthy();

  cutLine(false);
  await press('Iniciar com a turma', 'INICIAR', 'SALVAR');
  expect(await screen.findByText('Capítulo iniciado com 6º B')).toBeTruthy();
  expect(isPinned()).toBe(true);
  await press('close-btn');
  expect(screen.getByText('Concluir capítulo')).toBeTruthy();
});

it('gives up after half a minute of silence, and can be tried again', async () => {
  const { press, school } = await openChapter();
  const { setTimeout: start } = globalThis;
  let endHalfMinute = () => {};
  const timers = jest.spyOn(globalThis, 'setTimeout').mockImplementation(((run: () => void, ms = 0) => {
    if (ms === 30_000) endHalfMinute = run;
    return start(run, ms);
  }) as typeof setTimeout);
  device.school(() => new Promise(() => {}));
  await press('Iniciar com a turma', 'INICIAR', 'SALVAR');
  timers.mockRestore();
  expect(screen.queryByText('Ocorreu algum erro.')).toBeNull();
  act(endHalfMinute);
  expect(await screen.findByText('Ocorreu algum erro.')).toBeTruthy();
  device.school(school.fetch);
  await press('Fechar', 'Iniciar com a turma', 'INICIAR', 'SALVAR');
  expect(await screen.findByText('Capítulo iniciado com 6º B')).toBeTruthy();
});

it('starts a class once, and names it, whichever its teacher looks at by then', async () => {
  const { press, school } = await openChapter({ hasOtherClasses: true });
  let answer = () => {};
  let asked = 0;
  device.school(async (request) => {
    if (request.url.endsWith('/check_in')) {
      asked += 1;
      await new Promise<void>((resolve) => (answer = resolve));
    }
    return school.fetch(request);
  });
  await press('Iniciar com a turma', /^6º B/);
  await seeDialog();
  // The second tap comes before the button can show that the first one counts.
  const save = await screen.findByText('SALVAR');
  fireEvent.press(save);
  fireEvent.press(save);
  await press('VOLTAR', /^6º A/);
  await screen.findByText('6º A');
  expect(asked).toBe(1);
  answer();
  expect(await screen.findByText(/^Capítulo iniciado com/)).toHaveTextContent('Capítulo iniciado com 6º B');
});

it('asks for a rating before the first class finishes a chapter, and never again', async () => {
  const { press, sent } = await openChapter();
  await press('Iniciar com a turma', 'INICIAR', '3-chapter-progress-status-btn', 'SALVAR');
  expect(sent).not.toContain('check_out');
  fireEvent.press(await screen.findByLabelText('4 de 5 estrelas'));
  const comment = 'Falta um mapa';
  fireEvent.changeText(screen.getByPlaceholderText('O que poderia melhorar neste capítulo? (opcional)'), comment);
  await press('save-chapter-rating-btn');
  expect(await screen.findAllByText(/Capítulo concluído/)).toHaveLength(2);
  expect(sent).toEqual(expect.arrayContaining(['check_out', 'chapter-rating']));
  const told = JSON.stringify(device.told);
  expect([told.includes('saved chapter rating'), told.includes(comment)]).toEqual([true, false]);

  fireEvent.press(screen.getByText(/^6º B/));
  await press('SALVAR');
  expect(screen.queryByLabelText('4 de 5 estrelas')).toBeNull();
});

it('keeps the comment of a rating above the keyboard while it is written', () => {
  const follower = { show: jest.fn(), follow: jest.fn(() => () => {}) };
  const on = { onClose() {}, onSend() {} };
  const ratingActions = { openScreen: undefined, setStars() {}, setComment() {}, send() {}, dismiss() {} };
  const rating = { stars: 4, comment: '', isStored: false, ...ratingActions };
  render(
    <LineFollowerContext value={follower}>
      <RateChapterContent {...on} isSaving={false} primaryColor="blue" rating={rating} />
    </LineFollowerContext>,
  );
  expect(follower.follow).not.toHaveBeenCalled();
  fireEvent(screen.getByLabelText('Comentário'), 'focus');
  expect(follower.follow).toHaveBeenCalledTimes(1);
});

it('says so when a chapter could not be finished while its rating was open', async () => {
  const { cutLine, openRating, press, state } = await openChapter({ hasRatingScreen: true });
  cutLine(true);
  await press('Iniciar com a turma', 'INICIAR', '3-chapter-progress-status-btn', 'SALVAR');
  expect(openRating).toHaveBeenCalledTimes(1);
  await waitFor(() => expect(state().notification?.message).toMatch('Ocorreu algum erro.'));
  expect(screen.getByText('Iniciar com a turma')).toBeTruthy();
});
