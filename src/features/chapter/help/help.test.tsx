/*
 * Runs the help scene against a simulated school whose state the tests can read and change.
 * openHelp signs a student in, finds the sample homework and chapter, draws the scene, and returns
 * the app with a few helpers. The tests then press the star and compare what is drawn with the
 * marks that the school holds. Faults and held back replies are set up between the drawing and the
 * press, or before a second drawing, so that they hit the intended request.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { isMatch } from 'es-toolkit/compat';
import type { ComponentProps } from 'react';
import { Dimensions, Image } from 'react-native';
import { changeFontScale } from '@/actions/fontScale';
import { loginWithEmailAndPass, logout } from '@/actions/login';
import { find } from '@/actions/testing/openAs';
import { openSignedIn } from '@/app/testing/openSignedIn';
import { requireRecord } from '@/common/invariant';
import { fontScales } from '@/common/utils';
import { OrientationProvider } from '@/kit/contexts/OrientationContext';
import * as pages from '@/ui/pages/LectureContent';
import { ChapterHelpScene } from './ChapterHelpScene';

// The mock never calls back, so no picture's size is looked up during the tests.
beforeEach(() => void jest.spyOn(Image, 'getSize').mockReturnValue(undefined as never));

type Props = Partial<ComponentProps<typeof ChapterHelpScene>>;

/** In the sample school four classmates found the second page helpful for the first exercise of this homework. */
async function openHelp(props: Props = {}) {
  const app = await openSignedIn('lia');
  const { collections, syllabiResource } = app.state();
  const chapter = find(
    Object.values(collections.objects).flatMap(({ chapterDescriptions }) => chapterDescriptions),
    { title: 'Misturas por toda parte' },
  );
  // The syllabus is matched through the collection that the chapter belongs to.
  const syllabus = syllabiResource.data?.find(({ collectionId }) => collectionId === chapter.collectionId);
  const homework = find(app.school.state.activities, { title: 'A água da sua casa' });
  const place = {
    activityId: homework.id,
    exerciseId: homework.exercise_ids[0] ?? '',
    chapterId: chapter.id,
    syllabusId: syllabus?.id ?? '',
  };
  async function draw() {
    // A test's props come after the defaults and win: selectedCardIndex 99 replaces 1, and an
    // activityId of undefined takes the homework away.
    app.show(
      <OrientationProvider>
        <ChapterHelpScene {...place} navigator={app.navigator} selectedCardIndex={1} {...props} />
      </OrientationProvider>,
    );
    await screen.findByTestId('pager');
    await app.settle();
  }
  await draw();
  // These are the school's field names, not the app's, because the filter below runs on the
  // school's records.
  const marks = { homework_id: place.activityId, exercise_id: place.exerciseId };
  // Asks for the user at each call, so after another login it finds the marks of the student who
  // is signed in then.
  const getOwnMarks = () => {
    const own = { ...marks, membership_id: app.state().user.membershipId };
    // isMatch compares just the fields in own, so a record's id and card do not matter.
    return app.school.state.helpedMes.filter((one) => isMatch(one, own));
  };
  // Gives 0 as long as the chapter's cards are not in the store.
  const countPages = () =>
    app.state().chaptersByCollection[chapter.collectionId]?.[chapter.id]?.object?.cards?.length ?? 0;
  return { ...app, countPages, draw, marks, getOwnMarks };
}
/** The star that marks the page in view as helpful. The pages beside it have their own. */
const getStar = () => requireRecord(screen.getAllByTestId('card-help')[1], 'There is no star');
/**
 * Reads the state meant for assistive technology, not the icon. A missing state counts as an empty
 * star.
 */
const isFilled = () => Boolean(getStar().props.accessibilityState?.selected);

test('a student marks a page, and a classmate sees it', async () => {
  const help = await openHelp();
  // getByText fails on several matches as well as on none, so exactly one page shows this count.
  expect(screen.getByText(' 4 ')).toBeTruthy();
  // The spy is set after the first drawing, so it sees just what the press causes. The page's
  // content must not be drawn again for a star.
  const drawn = jest.spyOn(pages, 'LectureContent');
  fireEvent.press(getStar());
  await help.settle();
  expect([isFilled(), help.getOwnMarks().length]).toEqual([true, 1]);
  expect(drawn).not.toHaveBeenCalled();

  // The scene goes away before the logout, so it is not on screen while the user changes.
  screen.unmount();
  await act(async () => {
    await help.dispatch(logout());
    await help.dispatch(loginWithEmailAndPass('davi', 'beira-rio'));
    await help.settle();
  });
  await help.draw();
  // The four marks of the sample and the one just made.
  expect(screen.getByText(' 5 ')).toBeTruthy();
  fireEvent.press(screen.getByTestId('profile-pictures-on-press'));
  await help.settle();
  expect(help.opened).toMatchObject([{ screen: 'ProfilePictures', props: { title: 'Ajudou 5 nessa questão' } }]);
  expect(JSON.stringify(help.opened)).toContain('Lia Moreira');
});

test('the largest letters leave notes no room beside a page', async () => {
  // Set before the scene is drawn, so that the first drawing already has the wide window and shows
  // the side notes.
  const window = { width: 1366, height: 1024, scale: 2, fontScale: 1 };
  Dimensions.set({ window, screen: window });
  const help = await openHelp();
  expect(screen.queryAllByTestId('side-notes-view')).not.toEqual([]);
  // void makes the callback return nothing, so act stays synchronous and the next line can check
  // at once.
  act(() => void help.dispatch(changeFontScale(fontScales.LARGE.scale)));
  expect(screen.queryAllByTestId('side-notes-view')).toEqual([]);
});

describe('whatever the school answers, there is one mark at most, and the star tells the truth', () => {
  type Help = Awaited<ReturnType<typeof openHelp>>;
  // Makes a preparation that spoils one request to this path. With times at 1, the requests after
  // it are answered as usual.
  const fault = (kind: object) => (help: Help) =>
    help.school.control.fault({ path: '/helped-mes', times: 1, ...kind } as never);
  test.each<[string, (help: Help) => unknown, presses: number]>([
    ['two fast presses', () => {}, 2],
    ['a 500', fault({ kind: 'fail', status: 500 }), 1],
    ['a lost reply', fault({ kind: 'lose reply' }), 1],
    [
      'a 409: another device was faster',
      ({ school, state, marks }) => {
        // Copies a classmate's mark under the reader's own id straight into the school. The app
        // does not know of it, so the star is still empty and the press asks for a mark that
        // already exists.
        const { membershipId: membership_id } = state().user;
        school.state.helpedMes.push({ ...find(school.state.helpedMes, marks), id: 'mine', membership_id });
      },
      1,
    ],
  ])('%s', async (_, prepare, presses) => {
    const help = await openHelp();
    // Comes after the opening, so that the fault meets the request of the press and not the first
    // loading.
    prepare(help);
    // Nothing settles between the presses, so the second comes before the first has been answered.
    for (let press = 0; press < presses; press += 1) fireEvent.press(getStar());
    await help.settle();
    expect(help.getOwnMarks().length).toBeLessThanOrEqual(1);
    // Either outcome passes if both sides agree: no mark with an empty star, or one mark with a
    // filled star.
    expect(isFilled()).toBe(help.getOwnMarks().length === 1);
  });

  test.each<[string, (help: Help) => unknown]>([
    [
      'a 404: another device has taken the mark back',
      (help) => {
        // The mark leaves the school but not the app, so the star is still filled when it is
        // pressed again.
        const [own] = help.getOwnMarks();
        help.school.state.helpedMes = help.school.state.helpedMes.filter((one) => one !== own);
      },
    ],
    ['a lost reply to taking the mark back', fault({ kind: 'lose reply' })],
  ])('%s', async (_, prepare) => {
    const help = await openHelp();
    fireEvent.press(getStar());
    // The mark has to be complete before prepare runs, or the fault would hit its creation instead
    // of its removal.
    await help.settle();
    prepare(help);
    fireEvent.press(getStar());
    await help.settle();
    expect([isFilled(), help.getOwnMarks()]).toEqual([false, []]);
  });

  test('a list that was asked for before a mark arrives after it', async () => {
    const help = await openHelp();
    screen.unmount();
    // Set between the two drawings, so that the list requested by the second one is still on its
    // way when the star is pressed.
    help.holdBack('/helped-mes');
    await help.draw();
    fireEvent.press(getStar());
    await help.settle();
    // The old list arrives now, and must not empty the star again.
    help.release();
    await help.settle();
    expect([isFilled(), help.getOwnMarks().length]).toEqual([true, 1]);
  });
});

// getPage turns the number of pages into the page number expected, counted from 1. With 8 pages,
// index 99 shows page 8 and index -1 shows page 1; the default index 1 shows page 2.
test.each<[string, Props, getPage: (count: number) => number]>([
  ['beyond the last page', { selectedCardIndex: 99 }, (count) => count],
  ['before the first', { selectedCardIndex: -1 }, () => 1],
  ['from practice, without marks', { activityId: undefined }, () => 2],
])('opened %s it shows what there is, and leads back', async (_, props, getPage) => {
  const help = await openHelp(props);
  // The fixed 0 before the number fits pages 1 to 9.
  expect(screen.getByText(`Página 0${getPage(help.countPages())}`)).toBeTruthy();
  // Asks whether the key is there, not for its value: the practice case passes activityId as
  // undefined, and so expects no stars.
  expect(screen.queryAllByTestId('card-help').length > 0).toBe(!('activityId' in props));
  fireEvent.press(screen.getByTestId('close-btn'));
  await help.settle();
  expect(help.opened).toEqual([{ screen: 'Home' }]);
});
