import type { Locator, Page } from 'playwright-core';
import { samplePassword } from '../school/state/people';
import type { ScreenName } from '../src/app/screensConfig';
import type { ShownStore } from '../src/app/showStore.web';
import type { Route, ScreenNavigator } from '../src/kit/navigation';
import type { device } from '../src/platform/pretend/pretend';
import { pass, write } from './touch';

declare global {
  interface Window {
    /** The pretended device: changes its network and the like, and lists what the outside services were told. */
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
  // Forgets the home of whoever was here before: only a new one tells that this person is in.
  await page.evaluate(() => Object.assign(window, { app: undefined }));
  await enter(page, username);
  await page.waitForFunction(() => window.app);
}

/** Opens a tab of the home, and waits until it has come: the tab before may show the same texts. */
export async function openTab(page: Page, key: string) {
  await page.getByTestId(`home-tab-${key}`).tap();
  await page.locator(`[data-testid=home-tab-${key}][aria-selected=true]`).waitFor();
}

/** Chooses a tab over a list, and waits until it has come: the next touch must not meet the list before. */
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

/** The last one in view: screens below the top one stay in the page, unseen. */
export const seen = (found: Locator) => found.filter({ visible: true }).last();

export const press = (page: Page, text: string) => seen(page.getByText(text, { exact: true })).tap();

/** Presses the phone's own back button. Until a screen has gone, a second press leads nowhere. */
export const back = (page: Page) =>
  page.evaluate(async () => {
    window.device.back();
    await window.app?.navigator.waitForPendingNavigations();
  });

/** Opens a class from a teacher's home. */
export async function openClass(page: Page, name: string) {
  await openTab(page, 'student-groups');
  await press(page, name);
  await shows(page, 'StudentGroupOverview');
}

/** Waits until nothing is asked of the school any more, and the device holds all that came. */
export async function settle(page: Page) {
  const isAsking = () => /"status":"(pending|refreshing)"/.test(JSON.stringify(window.store.getState()));
  // A reply may lead to the next request, once it is drawn.
  for (let quiet = 0; quiet < 3; ) {
    await pass(page, 100);
    quiet = (await page.evaluate(isAsking)) ? 0 : quiet + 1;
  }
  await page.evaluate(() => window.store.save());
}

/** Holds the next request to this address back. The function that it gives lets the request through. */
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
    await new Promise((resolve) => setTimeout(resolve, 50)); // the screen's file has come by then, and is drawn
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

/** The arguments of each such call to an outside service. */
export const told = (page: Page, service: string, call: string) =>
  page.evaluate(
    ([wantedService, wantedCall]) =>
      window.device.told
        .filter((one) => one.service === wantedService && one.call === wantedCall)
        .map(({ args }) => JSON.parse(JSON.stringify(args)) as unknown[]),
    [service, call],
  );
