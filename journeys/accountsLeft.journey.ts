import assert from 'node:assert/strict';
import { after, test } from 'node:test';
import type { Page } from 'playwright-core';
import type { ScreenName } from '../src/app/screensConfig';
import { createHands, type Road, roads, topScreen } from './accountHands';
import { device } from './place';
import { enter, signIn } from './steps';
import { newDevice, openSchool } from './support';
import { pass } from './touch';

type School = Awaited<ReturnType<typeof openSchool>>;

/** What the school has of the account: its memberships, and the classes and consents of the newest. */
function look({ state }: School, { username }: Road) {
  const user = state.users.find((one) => one.username === username);
  const memberships = state.memberships.filter(({ user_id }) => user_id === user?.id);
  const { student_group_ids = [], accepted_terms = [] } = memberships.at(-1) ?? {};
  return { memberships: memberships.length, classes: student_group_ids.length, consents: accepted_terms.length };
}

async function open(page: Page, address: string) {
  await page.goto(address);
  await page.locator('#root > *').first().waitFor();
  await page.addLocatorHandler(page.getByText('Preencher dados de estudante'), (button) => button.tap());
}

/** Whether the start, or a login, is about to open the home. */
const isEntering = (page: Page) =>
  page.evaluate(() => {
    const state = window.store?.getState() as { authentication: { loggedIn: boolean } } | undefined;
    return state?.authentication.loggedIn !== false;
  });

const hasOpenSignup = (page: Page) =>
  page.evaluate(() => {
    const { openSignups, user } = window.store.getState() as { openSignups: object; user: { membershipId: string } };
    return user.membershipId in openSignups;
  });

/** Does on each screen what the person came for. With `leaves`, first reloads the page on each new screen. */
async function walk(page: Page, road: Road, isOver: (screen: ScreenName) => Promise<boolean>, leaves = false) {
  const act = createHands(page, road, 1);
  const seen: ScreenName[] = [];
  for (let acts = 0; acts < 150; acts += 1) {
    const screen = await topScreen(page);
    if (await isOver(screen)) return;
    if (screen === 'Home') {
      const isWaiting = !road.isOpen || (await hasOpenSignup(page));
      if (!isWaiting) await page.evaluate(() => window.app.navigator.push({ screen: 'InviteTokenValidation' }));
    } else if (screen === 'Login' && (await isEntering(page))) {
      await pass(page, 300);
      continue;
    } else if (leaves && !seen.includes(screen)) {
      await page.reload();
      await page.locator('#root > *').first().waitFor();
    } else {
      await act(screen);
    }
    seen.push(screen);
    await pass(page, 700);
  }
  assert.fail(seen.join(' > '));
}

const table: string[] = [];
after(() => console.log(`▸ Sign-ups that were left and gone on with\n${table.join('\n')}`));

for (const who of ['a student from 12 on', 'a guardian', 'a student of last year', 'a signed-in student']) {
  const road = roads[who];
  assert.ok(road);
  const isNewAccount = road.expected.memberships === 1;
  const done = { memberships: road.expected.memberships, classes: 1, consents: isNewAccount ? 1 : 0 };

  async function start(page: Page) {
    const school = await openSchool();
    after(school.close);
    await open(page, school.address);
    if (road?.isOpen) await signIn(page, road.username);
    const isHome = async (screen: ScreenName, on = page) => {
      const { memberships, classes } = look(school, road as Road);
      const isIn = memberships === done.memberships && classes === done.classes;
      return screen === 'Home' && isIn && !(await hasOpenSignup(on));
    };
    return { school, isHome };
  }
  const note = (way: string, found: object) => {
    table.push(`  ${who}, ${way}: ${JSON.stringify(found)}`);
    return found;
  };

  test(`${who} closes the page at every step, and goes on there`, async (t) => {
    const page = await device.context.newPage();
    t.after(() => page.close());
    const { school, isHome } = await start(page);
    await walk(page, road, isHome, true);
    assert.deepEqual(note('left at every step', look(school, road)), done);
  });

  test(`${who} goes on with the class at a second device`, async (t) => {
    const page = await device.context.newPage();
    t.after(() => page.close());
    const { school, isHome } = await start(page);
    await walk(page, road, async (screen) => screen === 'AuthenticationStudentGroupStep');
    const second = await newDevice();
    t.after(second.close);
    await open(second.page, school.address);
    await enter(second.page, road.username, road.password);
    await walk(second.page, { ...road, isOpen: false }, (screen) => isHome(screen, second.page));
    assert.deepEqual(note('at a second device', look(school, road)), { ...done, consents: 0 });
    // The consents that were given on the first device are sent when the app is opened there again.
    await page.reload();
    await walk(page, road, isHome);
    assert.deepEqual(note('and back at the first', look(school, road)), done);
  });
}
