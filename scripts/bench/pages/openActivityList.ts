import type { Page } from 'playwright-core';
import { asPerson } from '../../../journeys/asPerson';
import { signIn } from '../../../journeys/steps';
import { newDevice, openSchool } from '../../../journeys/support';

const rounds = 8;
const count = 300;

/** Ms from the press until the cards can be read. */
const openList = (page: Page) =>
  page.evaluate(async () => {
    const syllabi = window.store.getState().syllabiResource.data ?? [];
    const initiallySelectedSyllabusId = syllabi.find(({ title }) => title === 'Ciências 6º ano')?.id ?? '';
    const start = performance.now();
    window.app.navigator.present({ screen: 'HomeworkBySyllabus', props: { initiallySelectedSyllabusId } });
    while (!document.querySelector('[data-testid=activity-card]')?.checkVisibility()) {
      await new Promise(requestAnimationFrame);
    }
    await new Promise((resolve) => setTimeout(resolve));
    return performance.now() - start;
  });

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

/** Prints the shortest time of both. */
async function compare() {
  const school = await openSchool();
  await (await asPerson(school.address, 'caio')).repeat('Como separar?', count);
  const { page, close } = await newDevice();
  await page.goto(school.address);
  await signIn(page, 'lia');
  await page.getByTestId('home-tab-homework').tap();
  await page.getByTestId('grid-item-0').waitFor();

  const times: [list: number, plain: number][] = [];
  // In turn, since others use the machine too.
  for (let round = 0; round < rounds; round += 1) times.push([await openList(page), await openPlain(page)]);
  await close();
  await school.close();
  return [Math.min(...times.map(([list]) => list)), Math.min(...times.map(([, plain]) => plain))];
}

compare().then((times) => console.log(JSON.stringify(times)));
