import type { Page } from 'playwright-core';
import { asPerson } from '../../../journeys/asPerson';
import { settle, signIn } from '../../../journeys/steps';
import { newDevice, openSchool } from '../../../journeys/support';
import type { Route } from '../../../src/kit/navigation';

const rounds = 10;
const firstQuestion = 'Com que objeto um aquífero se parece mais?';

/** Ms until the first question of the chapter is drawn. */
const open = (page: Page, route: Route) =>
  page.evaluate(
    async ([wanted, question]) => {
      const start = performance.now();
      window.app.navigator.present(wanted);
      while (!document.body.textContent?.includes(question)) await new Promise(requestAnimationFrame);
      await new Promise((resolve) => setTimeout(resolve));
      const end = performance.now();
      await window.app.navigator.waitForPendingNavigations();
      window.app.navigator.dismissAll();
      while (document.body.textContent?.includes(question)) await new Promise(requestAnimationFrame);
      await window.app.navigator.waitForPendingNavigations();
      return end - start;
    },
    [route, firstQuestion] as const,
  );

/** Gives the shortest time of new homework, and that of the chapter's own exercises. */
async function compare() {
  const school = await openSchool();
  const teacher = await asPerson(school.address, 'caio');
  const { chapter_ids, exercise_ids, syllabus_id: syllabusId } = await teacher.find('O que há debaixo da grama?');
  const [chapterId = '', initialExerciseId = ''] = [...chapter_ids, ...exercise_ids];
  const { page, close } = await newDevice();
  await page.goto(school.address);
  await signIn(page, 'caio');
  await settle(page);
  const wizard: Route = { screen: 'HomeworkCreation', props: { chapterId, syllabusId } };
  const list: Route = { screen: 'ChapterExercises', props: { chapterId, syllabusId, initialExerciseId } };
  const times: number[][] = [];
  // The first round brings the chapter onto the device.
  for (let round = 0; round <= rounds; round += 1) times.push([await open(page, wizard), await open(page, list)]);
  await close();
  await school.close();
  const shortest = (index: number) => Math.min(...times.slice(1).map((pair) => pair[index] ?? 0));
  return [shortest(0), shortest(1)];
}

compare().then((times) => console.log(JSON.stringify(times)));
