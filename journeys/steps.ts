import type { Locator, Page } from 'playwright-core';
import { samplePassword } from '../school/state/people';
import type { ScreenName } from '../src/app/screensConfig';
import type { ShownStore } from '../src/app/showStore.web';
import type { Route, ScreenNavigator } from '../src/kit/navigation';
import type { device } from '../src/platform/pretend/pretend';
import { pass, write } from './touch';

declare global {
  interface Window {
    /** The pretended device: moves it, and shows what it was told. */
    device: typeof device;
    app: { navigator: ScreenNavigator };
    store: ShownStore;
  }
}

/** Hands in the login, wherever that leads. */
export async function enter(page: Page, username: string, password = samplePassword) {
  await write(page.getByTestId('username-input'), username);
  await write(page.getByTestId('password-input'), password);
  await page.getByTestId('login-btn').tap();
}

/** From the login to the home. */
export async function signIn(page: Page, username: string) {
  // Not the home of whoever was here before.
  await page.evaluate(() => Object.assign(window, { app: undefined }));
  await enter(page, username);
  await page.waitForFunction(() => window.app);
}

/** Of the home. A text that the tab before shows too is found there until this one has come. */
export async function openTab(page: Page, key: string) {
  await page.getByTestId(`home-tab-${key}`).tap();
  await page.locator(`[data-testid=home-tab-${key}][aria-selected=true]`).waitFor();
}

/** Of a row over a list: what is touched next is not in the list that was there before. */
export async function chooseTab(page: Page, title: string) {
  const tab = page.getByTestId(`tab-selector-${title}`);
  await seen(tab).tap();
  await seen(tab.and(page.locator('[aria-selected=true]'))).waitFor();
}

/** Waits until this screen is the one on top. */
export const shows = (page: Page, screen: ScreenName) =>
  page.waitForFunction((wanted) => {
    const last = window.device?.told.findLast(({ call, args }) => {
      const [crumb] = args as [{ category?: string }];
      return call === 'breadcrumb' && crumb.category === 'navigation';
    });
    const [crumb] = (last?.args ?? []) as { data: { to: string } }[];
    return crumb?.data.to === wanted;
  }, screen);

/** Screens below the top one stay in the page, unseen. */
export const seen = (found: Locator) => found.filter({ visible: true }).last();

export const press = (page: Page, text: string) => seen(page.getByText(text, { exact: true })).tap();

/** As the phone's own button does. Until a screen has gone, a second press leads nowhere. */
export const back = (page: Page) =>
  page.evaluate(async () => {
    window.device.back();
    await window.app?.navigator.waitForPendingNavigations();
  });

/** From a teacher's home. */
export async function openClass(page: Page, name: string) {
  await openTab(page, 'student-groups');
  await press(page, name);
  await shows(page, 'StudentGroupOverview');
}

/** Waits until nothing is asked of the school any more, and the device holds all that came. */
export async function settle(page: Page) {
  const isAsking = () => /"status":"(pending|refreshing)"/.test(JSON.stringify(window.store.getState()));
  // An answer may lead to the next question, once it is drawn.
  for (let quiet = 0; quiet < 3; ) {
    await pass(page, 100);
    quiet = (await page.evaluate(isAsking)) ? 0 : quiet + 1;
  }
  await page.evaluate(() => window.store.save());
}

/** The next request that goes there waits on its way, however quick the people are. What it gives lets it through. */
export async function holdBack(page: Page, address: RegExp) {
  let letThrough = () => {};
  const wait = new Promise<void>((resolve) => {
    letThrough = resolve;
  });
  await page.route(address, (route) => wait.then(() => route.continue()), { times: 1 });
  return letThrough;
}

export const push = (page: Page, route: Route) =>
  page.evaluate(async (wanted) => {
    window.app.navigator.push(wanted);
    await window.app.navigator.waitForPendingNavigations();
    await new Promise((resolve) => setTimeout(resolve, 50)); // its file has come by then, and is drawn
  }, route);

/** The open screens, bottom first, with their props. Closes all but the first. */
export const closeAll = (page: Page) =>
  page.evaluate(async () => {
    const { navigator } = window.app;
    const open: string[] = [];
    for (let left = 9; left > 0; left -= 1) {
      await navigator.waitForPendingNavigations();
      const { args } = window.device.told.findLast(({ call, args }) => {
        const [crumb] = args as [{ category?: string }];
        return call === 'breadcrumb' && crumb.category === 'navigation';
      }) ?? { args: [] };
      const [{ data }] = args as [{ data: { to: string; props: string } }];
      open.unshift(`${data.to} ${data.props}`);
      if (!navigator.canPop()) break;
      navigator.pop();
    }
    return open;
  });

/** What an outside service got, by the name of the call. */
export const told = (page: Page, service: string, call: string) =>
  page.evaluate(
    ([wantedService, wantedCall]) =>
      window.device.told
        .filter((one) => one.service === wantedService && one.call === wantedCall)
        .map(({ args }) => JSON.parse(JSON.stringify(args)) as unknown[]),
    [service, call],
  );
