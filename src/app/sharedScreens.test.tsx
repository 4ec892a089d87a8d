/*
 * Opens the screens for materials, comments and the portfolio on pretend devices and checks that
 * people can leave them while they load, without a known school year, or after a chapter has gone.
 * screens lists who opens which route; two tests run once per row and one loops over the list
 * itself. The tests share one line and its state. Before each, extraContents and intervals are put
 * back from given, while a change to anything else in the state has to be undone by the test that
 * makes it.
 */
import '@/actions/testing/pretendAll';
import { act, fireEvent } from '@testing-library/react-native';
import { find } from '@/actions/testing/openAs';
import { openLine } from '@/actions/testing/openLine';
import type { Route } from '@/kit/navigation';
import { device } from '@/platform/pretend/pretend';
import { openDevice } from './testing/openDevice';

/**
 * Opened while the file loads, because the rows for test.each need ids from its state before a
 * test runs.
 */
const line = openLine();
const { state } = line.school;
const given = structuredClone({ extraContents: state.extraContents, intervals: state.intervals });
beforeEach(() => {
  line.repair();
  // Cloned again for each test: if given itself went into the state, a changed chapter_id would
  // stay in it for the tests that follow.
  Object.assign(state, structuredClone(given));
});

const material = find(given.extraContents, { title: 'Roteiro do filtro' });
const post = find(state.portfolioPosts, { title: 'O varal da turma' });
const { syllabus_id: syllabusId } = material;
const commentThreadsResourceId = material.resource_thread_scope_id ?? '';
const studentGroupId = material.student_group_ids[0];
const studentMembershipId = post.student_membership_ids[0] ?? '';
const reused = find(given.extraContents, { title: 'Ficha de campo' });
const gone = 'a chapter that left its plan and its book';

/** The screens about materials, comments and the portfolio: who opens each, and the request it waits for. */
const screens = (
  chapterId: string,
  chapterOfLastYear = chapterId,
): [username: string, route: Route, path: string][] => {
  // Left out, chapterOfLastYear equals chapterId, so screens(gone) uses the missing chapter for
  // reuse too, whereas rows passes the chapter of another material.
  const one = { syllabusId, chapterId, extraContentId: material.id };
  const editor = { action: 'create', extraContentType: 'extraContent', syllabusId, studentGroupId } as const;
  return [
    ['lia', { screen: 'StudentViewExtraContent', props: one }, '/extra-contents/all-syllabi'],
    ['caio', { screen: 'TeacherViewExtraContent', props: one }, '/extra-contents/for-me'],
    ['caio', { screen: 'ExtraContentReport', props: one }, '/extra-contents/for-me'],
    [
      'caio',
      { screen: 'ExtraContentCreation', props: { ...editor, accessedFromChapterId: chapterId } },
      '/student_groups',
    ],
    [
      'caio',
      {
        screen: 'TeacherChapterReuseAttachments',
        props: { syllabusId, chapterId: chapterOfLastYear, primaryColor: '#000000' },
      },
      '/extra-contents/for-me',
    ],
    [
      'lia',
      { screen: 'CommentThread', props: { syllabusId, commentThreadsResourceId, studentGroupId } },
      'resource_scope_id',
    ],
    [
      'nico',
      {
        screen: 'StudentPortfolioPostOverview',
        props: { isUserTeacherOrCoordinator: false, portfolioPostId: post.id, studentMembershipId },
      },
      '/portfolio_posts',
    ],
    ['celia', { screen: 'StudentPortfolioPostIndex', props: { studentMembershipId } }, '/portfolio_posts'],
  ];
};
/**
 * The screen's name moves to the front because %s in the test titles takes the first value.
 */
const rows = screens(material.chapter_id ?? '', reused.chapter_id ?? '').map(
  ([username, route, path]) => [route.screen, username, route, path] as const,
);

test.each(rows)('%s can be left while it loads', async (_, username, route, path) => {
  // 900,000 ms is 15 minutes, long enough for the request to be still under way at the checks.
  line.fault({ kind: 'late work', ms: 900_000, isSilent: true }, path);
  const phone = await openDevice(line, username, route);
  // Shows that path names a request the screen does wait for; otherwise the test would just leave
  // a finished screen.
  expect(phone.view().queryAllByLabelText('Carregando').length).toBeGreaterThan(0);
  expect(await phone.leave()).toBe(true);
});

test.each(rows)('%s can be left when no school year is known', async (_, username, route) => {
  state.intervals = [];
  const phone = await openDevice(line, username, route);
  expect(await phone.leave()).toBe(true);
});

test('a material whose chapter left its plan and its book can be read, followed and changed', async () => {
  // Changes the record in the state, while material, found in given, keeps its old chapter_id.
  Object.assign(find(state.extraContents, { id: material.id }), { chapter_id: gone });
  for (const [username, route] of screens(gone)) {
    const phone = await openDevice(line, username, route);
    expect([phone.sees('Aconteceu um erro inesperado'), phone.sees(/Cap.* 00/)]).toEqual([false, false]);
    expect(await phone.leave()).toBe(true);
  }
});

test('two classes of one name have each their own readers', async () => {
  const other = find(state.studentGroups, { name: '6º B' });
  other.name = '6º A';
  const props = { syllabusId, chapterId: material.chapter_id ?? '', extraContentId: material.id };
  const caio = await openDevice(line, 'caio', { screen: 'ExtraContentReport', props });
  // Put back by hand, since beforeEach does not restore studentGroups. The phone has already
  // loaded both classes under one name.
  other.name = '6º B';
  // The counts tell the two tabs apart: four readers in the first class, none in the second.
  expect(caio.look()).toMatch(/6º A \(4\) \| 6º A \(0\) \| Lia/);
  await caio.press('6º A (0)');
  // The lists of both classes are drawn, side by side: Lia must stand only in that of the first one.
  expect(caio.view().getAllByText(/^Lia/)).toHaveLength(1);
});

test('without a known school year a material is not deleted, and its teacher is told', async () => {
  state.intervals = [];
  const props = { syllabusId, chapterId: material.chapter_id ?? '', extraContentId: material.id };
  const caio = await openDevice(line, 'caio', { screen: 'TeacherViewExtraContent', props });
  const [menu] = caio.view().getAllByTestId('kebab');
  if (menu) fireEvent.press(menu);
  await caio.wait();
  await caio.press('Deletar conteúdo');
  // The confirmation is pressed through device and not on caio's screen, hence the act around it.
  act(() => device.press('Excluir'));
  await caio.wait();
  expect(caio.store().getState().notification?.message).toBe('Erro ao atualizar os dados.');
});
