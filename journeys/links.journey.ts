import assert from 'node:assert/strict';
import { before, test } from 'node:test';
import { hexId } from '../school/content/ids';
import { samplePassword } from '../school/state/people';
import { outsideServices } from '../src/common/settings';
import { getPlaceOfChapter } from './chapterSteps';
import { device, opened, school } from './place';
import { closeAll, enter, seen, shows, signIn, told } from './steps';
import { pass } from './touch';

before(async () => {
  await opened;
  await signIn(device.page, 'lia');
});

/** Each kind of link, and the screens that it opens over the home. */
const links = {
  '/syllabus/s1/chapter/c1/version/2': 'ChapterOverview',
  '/syllabus/s1/chapter/c1/video/v1': 'ChapterOverview VideoPlayer',
  '/syllabus/s1/chapter/c1/exercise/e1': 'ChapterOverview ChapterExercises',
  '/chapter/c1': 'PreviewChapterVersionOverview',
  '/chapter/c1/version/2/draft': 'PreviewChapterVersionOverview',
  '/chapter-v2/c1/version/2/draft': 'PreviewChapterVersionOverview',
  '/chapter-codes/ab12': 'ChapterOverviewFromCode',
  '/ab1207': 'ChapterOverviewFromCode',
  '/syllabus/s1/chapter/c1/extra-content/x1': 'StudentGroupOverview',
  '/syllabus/s1/resource-thread/r1/student-group-id/g1/comment/k1': 'StudentGroupOverview CommentThread',
  '/syllabus/s1/resource-thread/r1/tag-ids/t1/comment/k1': 'StudentGroupOverview CommentThread',
  '/homeworks': '',
  // For staff alone: a student stays at the home.
  '/homeworks/a1/report': '',
  '/exercise/e-1': 'ExercisePreview',
};
const address = (link: string) => `tavrin://escola${link}`;

const ways = {
  'while the app runs': (url: string): Promise<unknown> =>
    device.page.evaluate((link) => window.device.link(link), url),
  'from a push': (url: string): Promise<unknown> =>
    device.page.evaluate((link) => window.device.openPush({ id: 'n1', body: '', data: { url: link } }), url),
  'from a cold start': (url: string): Promise<unknown> =>
    device.page.goto(`${school.address}?link=${encodeURIComponent(url)}`),
};

/** Follows a link, waits for the new home, and returns the screens that have opened over it. */
async function follow(open: () => Promise<unknown>) {
  const { page } = device;
  await page.evaluate(() => Reflect.deleteProperty(window, 'app'));
  await open();
  await page.waitForFunction(() => window.app);
  const [, ...screens] = await closeAll(page);
  return screens.map((screen) => screen.split(' ')[0]).join(' ');
}

for (const [way, open] of Object.entries(ways)) {
  test(`each kind of link opens its screens ${way}`, async () => {
    for (const [link, screens] of Object.entries(links)) {
      assert.equal(await follow(() => open(address(link))), screens, link);
    }
  });
}

test('a link to a question that teachers keep for their exams leads a student to those of the students', async () => {
  const { page } = device;
  const { syllabusId, chapterId } = await getPlaceOfChapter(page, 'Água debaixo da terra');
  const id = hexId(chapterId, 'exercise', 'guarani');
  await ways['while the app runs'](address(`/syllabus/${syllabusId}/chapter/${chapterId}/exercise/${id}`));
  await shows(page, 'ChapterExercises');
  await seen(page.getByText(/^Questão 01/)).waitFor();
  assert.equal(await page.getByText(/Exclusiva para profs|Quatro países/).count(), 0);
});

test('a Google redirect that nobody asked for moves nothing and asks nobody', async () => {
  const { page, context } = device;
  const steps = async () =>
    JSON.stringify(await told(page, 'crashReports', 'breadcrumb')).match(/"navigation"|GOOGLE/g);
  const before = await steps();
  const asked: string[] = [];
  context.on('request', (request) => asked.push(request.url()));
  await page.evaluate((link) => window.device.link(link), `${outsideServices.google.redirectUri}?code=x&state=y`);
  await pass(page, 200);
  assert.deepEqual(await steps(), before);
  assert.deepEqual(
    asked.filter((url) => !url.startsWith(school.address)),
    [],
  );
});

test('a link that finds nobody signed in opens after the sign-in, in the same page; no secret is told', async () => {
  const { page } = device;
  const secretLink = address('/syllabus/s1/chapter/c1/video/v1?carta=segredo');
  await follow(() => ways['from a push'](secretLink));
  const readToken = () => page.evaluate(() => window.store.getState().user.token?.replace('Bearer ', '') ?? '');
  const tokens = [await readToken()];
  await page.getByTestId('home-tab-profile').tap();
  await page.getByTestId('logout-btn').tap();
  await page.getByTestId('username-input').waitFor();

  const screens = await follow(async () => {
    await ways['while the app runs'](secretLink);
    await page.getByText('Já tenho cadastro').tap();
    await enter(page, 'lia', 'senha errada');
    await page.getByText('Usuário/Senha inválidos.').waitFor();
    await signIn(page, 'lia');
  });
  assert.equal(screens, 'ChapterOverview VideoPlayer');
  tokens.push(await readToken());

  const all = await page.evaluate(() =>
    JSON.stringify(window.device.told, (_, value) => (value instanceof Error ? value.message : value)),
  );
  assert.match(all, /push-notification/);
  const secrets = ['senha errada', `"${samplePassword}"`, 'segredo', ...tokens];
  assert.deepEqual(
    secrets.filter((secret) => all.includes(secret)),
    [],
  );
});
