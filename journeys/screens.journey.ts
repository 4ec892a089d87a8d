/*
 * Opens the configured screens one after another for things that no longer exist, then makes one
 * screen fail to see what takes its place. Both tests use the device of one signed-in student. The
 * failing screen comes last, because closing the crash screen leads the page to about:blank, where
 * the app is gone.
 */
import assert from 'node:assert/strict';
import { before, test } from 'node:test';
import { type ScreenName, type ScreenProps, screensConfig } from '../src/app/screensConfig';
import type { Route } from '../src/kit/navigation';
import { device, opened } from './place';
import { push, signIn, told } from './steps';

before(async () => {
  await opened;
  await signIn(device.page, 'lia');
});

const crash = 'Código do erro';

/** What a screen may be asked for although it has left the school. */
const gone = {
  syllabusId: 'gone',
  chapterId: 'gone',
  activityId: 'gone',
  highlight: { id: 'gone', chapterId: 'gone' },
};

test('every screen opens, also for what has left the school', async () => {
  const { page } = device;
  const names = Object.keys(screensConfig) as ScreenName[];
  // The loop leaves out the first name, which is right only as long as that is the home.
  assert.equal(names[0], 'Home'); // the home is open already
  for (const screen of names.slice(1)) {
    await push(page, { screen, props: gone } as Route);
    // The count doesn't wait. It can be taken here because `push` returns only after the
    // navigation has ended and another 50 ms have passed.
    assert.equal(await page.getByText(crash).count(), 0, `${screen} crashed`);
    await page.evaluate(() => {
      const { navigator } = window.app;
      navigator.popTo('Home');
      if (navigator.canPop()) navigator.reset({ screen: 'Home' }); // some screens lead on by themselves
    });
  }
});

test('a screen that fails while drawing gives way to the crash screen, with the code of its report', async () => {
  const { page } = device;
  await page.evaluate(() => {
    // Made inside the page: sent along as an argument, the property would be read while it is
    // copied, and would fail before any screen is drawn.
    const props = Object.defineProperty({}, 'chapter', {
      enumerable: true,
      get() {
        throw new Error('a planned fault');
      },
    });
    window.app.navigator.push({ screen: 'ChapterHelp', props: props as ScreenProps<'ChapterHelp'> });
  });
  const text = await page.getByText(crash).innerText();
  const code = text.replace(`${crash}: `, '');
  // Six characters from 2 to 9 and the capitals without I, L and O: "AB23CD" fits, "AB10CD"
  // doesn't.
  assert.match(code, /^[2-9A-HJKMNP-Z]{6}$/);
  const reports = await told(page, 'crashReports', 'exception');
  const codes = reports.map(([, report]) => (report as { tags: Record<string, string> }).tags.whiteScreenCode);
  // Other exceptions may have been reported too, so the shown code only has to be among them.
  assert(codes.includes(code));
  await page.getByText('Fechar o Orvana').tap();
  await page.waitForURL('about:blank');
});
