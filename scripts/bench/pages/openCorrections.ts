import { range } from 'es-toolkit';
import type { Page } from 'playwright-core';
import { asPerson } from '../../../journeys/asPerson';
import { settle, signIn } from '../../../journeys/steps';
import { newDevice, openSchool } from '../../../journeys/support';

const rounds = 20;
const classSizes = [40, 4];
const exam = 'Prova: a água';

interface Report {
  _embedded: { students: object[]; answers: { text_answer: string | null }[]; feedbacks: object[] };
}

/** Gives a class an essay that all have answered with the text of one sample student. Returns the activity's id. */
async function giveEssay(page: Page, address: string, classSize: number) {
  const teacher = await asPerson(address, 'caio');
  const { id, exercise_ids } = await teacher.find(exam);
  const activityId = await teacher.giveAnew(exam, { title: `${classSize}`, exercise_ids: exercise_ids.slice(1, 2) });
  await page.route(`**/activities/${activityId}/report`, async (route) => {
    const response = await route.fetch({ url: route.request().url().replace(activityId, id) });
    const report: Report = JSON.parse((await response.text()).replaceAll(id, activityId));
    const { students, answers } = report._embedded;
    const answer = answers.find(({ text_answer }) => text_answer);
    const ofEach = (record?: object) => range(classSize).map((place) => ({ ...record, member_id: `student ${place}` }));
    Object.assign(report._embedded, { students: ofEach(students[0]), answers: ofEach(answer), feedbacks: [] });
    await route.fulfill({ response, json: report });
  });
  return activityId;
}

/** Ms until the first answer to an activity can be corrected. */
const openAnswers = (page: Page, activityId: string) =>
  page.evaluate(async (id) => {
    const start = performance.now();
    window.app.navigator.present({ screen: 'ActivityExercisesReport', props: { activityId: id } });
    const isDrawn = () =>
      Array.from(document.querySelectorAll('[dir=auto]')).some(
        (text) => text.textContent === 'Desempenho:' && text.checkVisibility(),
      );
    while (!isDrawn()) await new Promise(requestAnimationFrame);
    await new Promise((resolve) => setTimeout(resolve));
    const time = performance.now() - start;
    window.app.navigator.dismissAll();
    await window.app.navigator.waitForPendingNavigations();
    return time;
  }, activityId);

/** Returns the shortest time for each size of class. */
async function compare() {
  const school = await openSchool();
  const { page, close } = await newDevice();
  const activityIds: string[] = [];
  for (const size of classSizes) activityIds.push(await giveEssay(page, school.address, size));
  await page.goto(school.address);
  await signIn(page, 'caio');
  await settle(page);
  const times: number[][] = activityIds.map(() => []);
  // Both take turns, since others use the machine, too. The first round brings report and exercise onto the device.
  for (let round = 0; round <= rounds; round += 1) {
    for (const [index, id] of activityIds.entries()) {
      const time = await openAnswers(page, id);
      if (round > 0) times[index]?.push(time);
      await settle(page);
    }
  }
  await close();
  await school.close();
  return times.map((ofClass) => Math.min(...ofClass));
}

compare().then((times) => console.log(JSON.stringify(times)));
