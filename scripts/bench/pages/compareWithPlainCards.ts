import type { Page } from 'playwright-core';
import { asPerson } from '../../../journeys/asPerson';
import { signIn } from '../../../journeys/steps';
import { newDevice, openSchool } from '../../../journeys/support';
import type { Route } from '../../../src/kit/navigation';

const rounds = 8;
const count = 300;

/** Ms from the press until the cards can be read. */
const openList = (page: Page, route: Route, tab?: string) =>
  page.evaluate(
    async ([screen, name]) => {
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
      while (!isSeen(document.querySelector('[data-testid=activity-card]'))) await next();
      await new Promise((resolve) => setTimeout(resolve));
      return performance.now() - start;
    },
    [route, tab] as const,
  );

/** The same cards as HTML that the browser only has to lay out. */
const openPlain = (page: Page) =>
  page.evaluate(async (wanted) => {
    const html = document.querySelector('[data-testid=activity-card]')?.outerHTML.repeat(wanted) ?? '';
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
  }, count);

interface List {
  username: string;
  /** Until the home has what the list shows. */
  prepare(page: Page): Promise<unknown>;
  findRoute(page: Page): Promise<Route>;
  /** In which the list lies. */
  tab?: string;
}

/** Prints the shortest time that a list of 300 activities takes, and that of the same cards as plain HTML. */
export async function compareWithPlainCards({ username, prepare, findRoute, tab }: List) {
  const school = await openSchool();
  await (await asPerson(school.address, 'caio')).repeat('Como separar?', count);
  const { page, close } = await newDevice();
  await page.goto(school.address);
  await signIn(page, username);
  await prepare(page);
  const route = await findRoute(page);

  const times: [list: number, plain: number][] = [];
  // In turn, since others use the machine too.
  for (let round = 0; round < rounds; round += 1) times.push([await openList(page, route, tab), await openPlain(page)]);
  await close();
  await school.close();
  console.log(JSON.stringify([Math.min(...times.map(([list]) => list)), Math.min(...times.map(([, plain]) => plain))]));
}
