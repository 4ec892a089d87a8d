import { sortBy } from 'es-toolkit';
import type { Page } from 'playwright-core';
import { asPerson } from '../../../journeys/asPerson';
import { signIn } from '../../../journeys/steps';
import { newDevice, openSchool } from '../../../journeys/support';
import { exercisesById, readBooks } from '../../../school/content/books';

const rounds = 8;
const lengths = [60, 3];
/** All exercises of the books, those with choices first. */
const exerciseIds = sortBy(
  [...exercisesById(readBooks()).values()],
  [({ questions }) => questions[0]?.type !== 'MultipleChoice'],
).map(({ exercise_id }) => exercise_id);

/** Ms from the school's reply to the start until the first question is drawn. */
async function openExam(page: Page, activityId: string) {
  await page.evaluate(async (id) => {
    window.app.navigator.present({ screen: 'StudentHomeworkView', props: { activityId: id } });
    await window.app.navigator.waitForPendingNavigations();
  }, activityId);
  const isReplyTo = (url: string) => url.endsWith(`/exams/${activityId}/start`);
  const started = page.waitForResponse((response) => isReplyTo(response.url()));
  const drawn = page.evaluate(async () => {
    // Waits for the choices of the first question.
    while (!document.querySelector('[role=radio]')) await new Promise(requestAnimationFrame);
    await new Promise((resolve) => setTimeout(resolve));
    return performance.now();
  });
  await page.getByText('Começar prova').tap();
  await started;
  const end = await drawn;
  const reply = await page.evaluate((id) => {
    const entries = performance.getEntriesByType('resource') as PerformanceResourceTiming[];
    return entries.findLast(({ name }) => name.endsWith(`/exams/${id}/start`))?.responseEnd ?? 0;
  }, activityId);
  await page.evaluate(async () => {
    window.app.navigator.dismissAll();
    await window.app.navigator.waitForPendingNavigations();
  });
  return end - reply;
}

/** Gives the shortest time of a long exam, and that of a short one. */
async function compare() {
  const school = await openSchool();
  const teacher = await asPerson(school.address, 'nara');
  const exams: string[][] = [];
  // Each exam is begun once. The first two bring the exercises onto the device, and don't count.
  for (let round = 0; round <= rounds; round += 1) {
    const give = (length: number) =>
      teacher.giveAnew('Prova: frações', {
        title: `${length} questões, ${round}`,
        exercise_ids: exerciseIds.slice(0, length),
        points_by_question_id: null,
      });
    exams.push([await give(lengths[0] ?? 0), await give(lengths[1] ?? 0)]);
  }
  const { page, close } = await newDevice();
  await page.goto(school.address);
  await signIn(page, 'lia');
  const times: number[][] = [];
  for (const [long = '', short = ''] of exams) times.push([await openExam(page, long), await openExam(page, short)]);
  await close();
  await school.close();
  const shortest = (index: number) => Math.min(...times.slice(1).map((pair) => pair[index] ?? 0));
  return [shortest(0), shortest(1)];
}

compare().then((times) => console.log(JSON.stringify(times)));
