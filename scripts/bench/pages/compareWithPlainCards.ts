import type { Page } from 'playwright-core';
import { asPerson } from '../../../journeys/asPerson';
import { signIn } from '../../../journeys/steps';
import { newDevice, openSchool } from '../../../journeys/support';
import type { Route } from '../../../src/kit/navigation';

const rounds = 8;
const activities = 300;

/** Ms from the press until the cards can be read. */
const openList = (page: Page, route: Route, card: string, tab?: string) =>
  page.evaluate(
    async ([screen, testId, name]) => {
      const isSeen = (element?: Element | null) => element?.checkVisibility() === true;
      const next = () => new Promise(requestAnimationFrame);
      let start = performance.now();
      window.app.navigator.present(screen);
      if (name) {
        const findTab = () =>
          Array.from(document.querySelectorAll('[role=tab]')).find((tab) => tab.textContent === name);
        while (!isSeen(findTab())) await next();
        await window.app.navigator.waitForPendingNavigations();
        start = performance.now();
        findTab()?.dispatchEvent(new MouseEvent('click', { bubbles: true }));
      }
      while (!isSeen(document.querySelector(`[data-testid=${testId}]`))) await next();
      await new Promise((resolve) => setTimeout(resolve));
      return performance.now() - start;
    },
    [route, card, tab] as const,
  );

/** The same cards as HTML that the browser only has to lay out. */
const openPlain = (page: Page, card: string, count: number) =>
  page.evaluate(
    async ([testId, wanted]) => {
      const html = document.querySelector(`[data-testid=${testId}]`)?.outerHTML.repeat(wanted) ?? '';
      const start = performance.now();
      const plain = document.createElement('div');
      plain.style.cssText = 'position:fixed;inset:0;overflow:auto;z-index:9';
      plain.innerHTML = html;
      document.body.append(plain);
      await new Promise(requestAnimationFrame);
      await new Promise((resolve) => setTimeout(resolve));
      const time = performance.now() - start;
      plain.remove();
      window.app.navigator.dismissAll();
      await window.app.navigator.waitForPendingNavigations();
      return time;
    },
    [card, count] as const,
  );

interface List {
  username: string;
  /** Waits until the home has what the list shows. */
  prepare(page: Page): Promise<unknown>;
  findRoute(page: Page): Promise<Route>;
  /** The tab in which the list lies, if the screen has tabs. */
  tab?: string;
  /** The test identifier of a card, and how many there are. */
  card?: string;
  count?: number;
}

/** Prints the shortest time of a list, and that of the same cards as plain HTML. The school has 300 activities. */
export async function compareWithPlainCards(list: List) {
  const { username, prepare, findRoute, tab, card = 'activity-card', count = activities } = list;
  const school = await openSchool();
  await (await asPerson(school.address, 'caio')).repeat('Como separar?', activities);
  const { page, close } = await newDevice();
  await page.goto(school.address);
  await signIn(page, username);
  await prepare(page);
  const route = await findRoute(page);

  const times: [list: number, plain: number][] = [];
  // Both take turns, since others use the machine, too.
  for (let round = 0; round < rounds; round += 1)
    times.push([await openList(page, route, card, tab), await openPlain(page, card, count)]);
  await close();
  await school.close();
  console.log(JSON.stringify([Math.min(...times.map(([list]) => list)), Math.min(...times.map(([, plain]) => plain))]));
}
