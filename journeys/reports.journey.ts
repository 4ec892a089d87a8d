/*
 * Searches what the app tells its crash reports for texts that must not stand there. Tokens seen
 * in the page's requests join a few fixed pieces of text in one set, and the collected reports are
 * compared with it. The list of reports lives in the page and is lost with a reload, so it has to
 * be taken before each load that a test makes itself.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { chooseClass, openPage, signUpUntilName } from './accountSteps';
import { enter, press, settle, shows, signIn } from './steps';

/**
 * Compared as parts of a text: "segredo-" also finds "segredo-0". Both tests share the set and
 * nothing is removed, so the second also looks for the tokens of the first.
 */
const secrets = new Set(['NOVO8', 'segredo-', '@casa.example']);

/** Remembers each token by which the page names its person. */
function watchTokens(page: Page) {
  page.on('request', (request) => {
    const { authorization } = request.headers();
    // A token may come in the header or in the query. "Bearer abc" loses its first word and leaves
    // "abc".
    for (const token of [authorization?.replace(/^\w+ /, ''), new URL(request.url()).searchParams.get('_token')]) {
      // A request without a token adds nothing. An empty text must stay out of the set, since it
      // would be found in every report.
      if (token) secrets.add(token);
    }
  });
}

/** What the crash reports were told since the page opened: errors with text and stack. */
const takeReports = (page: Page) =>
  page.evaluate(() =>
    window.device.told
      .splice(0)
      .filter(({ service }) => service === 'crashReports')
      .map(({ call, args }) => ({
        call,
        text: JSON.stringify(args, (_, value) =>
          value instanceof Error ? { ...value, message: value.message, stack: value.stack, cause: value.cause } : value,
        ),
      })),
  );

/** The reports that hold a secret, or the query of an address. `identify` may: it tells whose app they come from. */
const findLeaks = (reports: Awaited<ReturnType<typeof takeReports>>) =>
  reports.flatMap(({ call, text }) => {
    if (call === 'identify') return [];
    const found = [...secrets].filter((secret) => text.includes(secret));
    if (/:\/\/[^\s"]*\?/.test(text)) found.push('a query');
    return found.length ? [`${call} tells ${found}: ${text.slice(0, 300)}`] : [];
  });

test('the reports of a sign-up hold no code, password, token or query', async (t) => {
  // Encoded, the link stays one parameter. Otherwise its own "&" would end it, and the part with x
  // would be lost.
  const { page } = await openPage(t, `?link=${encodeURIComponent('tavrin://invite?token=NOVO8&x=segredo-0')}`);
  watchTokens(page);
  await shows(page, 'InviteTokenValidation');
  const opened = await takeReports(page);
  // Cuts the address at the question mark, so that the app starts without the link and the sign-up
  // takes the code by hand.
  await page.goto(page.url().replace(/\?.*/, ''));
  await signUpUntilName(page, 'NOVO8', 'verinha');
  await press(page, 'Continuar');
  await chooseClass(page, '8º A');
  await shows(page, 'AuthenticationEndingStep');
  assert.deepEqual(findLeaks([...opened, ...(await takeReports(page))]), []);
});

test('nor do those of a day on which everything fails', async (t) => {
  const { page, school } = await openPage(t);
  watchTokens(page);
  school.control.fault({ path: '/identity/', kind: 'fail', status: 500, times: 2 });
  await enter(page, 'lia');
  await page.getByText('Erro ao fazer login. Tente novamente.').waitFor();
  const refused = await takeReports(page);
  // Lifts the fault before the real sign-in, whether or not both of its failures were used up.
  school.control.clear();
  await page.reload();
  await signIn(page, 'lia');
  for (const service of ['platform', 'user-data', 'reports', 'cdn']) {
    school.control.fault({ path: `/${service}/`, kind: 'fail', status: 500 });
  }
  const signedIn = await takeReports(page);
  await page.reload();
  // Waits for a first exception, because an empty list of reports would pass without having tested
  // a thing.
  await page.waitForFunction(() => window.device.told.some(({ call }) => call === 'exception'));
  await settle(page);
  assert.deepEqual(findLeaks([...refused, ...signedIn, ...(await takeReports(page))]), []);
});
