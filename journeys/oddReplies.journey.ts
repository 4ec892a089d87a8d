/*
 * Edits three of the school's replies on their way to the page and checks that the home shows no
 * error text, before and after a homework is added. The routes are set before sign-in, so the
 * first load already gets the odd values. A flag that the homework route reads then adds a record
 * on the second load, with the page's clock eight days on.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { device, school } from './place';
import { openTab, signIn } from './steps';

type Json = Record<string, unknown>;
interface Homework {
  results: Json[];
  _embedded: { scoring_info?: Record<string, Json>; feedbacks?: Json[] };
}

/** Changes what the school answers, on its way to the page. */
const change = <Reply>(page: Page, path: string, edit: (reply: Reply) => void) =>
  page.route(
    (url) => url.pathname.endsWith(path),
    async (route) => {
      // The real request still goes out. Status and headers are kept and the body is replaced by
      // the JSON that `edit` changed in place.
      const response = await route.fetch();
      const json = await response.json();
      edit(json);
      await route.fulfill({ response, json });
    },
  );

test('with one odd value in each of ten records a student still has the home, and new homework arrives', async () => {
  const { page } = device;
  let isNewThere = false;
  await change<Homework>(page, '/activities/for-me', ({ results, _embedded }) => {
    const odd: Json[] = [
      { points_by_question_id: { question: null } },
      { syllabus_id: null },
      { title: null },
      { attachments: 'none' },
      { exercise_ids: null },
      { type: 7 },
    ];
    // Record 0 gets the first change and record 5 the last. In a shorter list the surplus changes
    // land on a throwaway object instead of throwing.
    for (const [at, changes] of odd.entries()) Object.assign(results[at] ?? {}, changes);
    for (const scoring of Object.values(_embedded.scoring_info ?? {})) delete scoring.graded_question_count;
    _embedded.feedbacks = [{ homework_id: 'h', student_id: 's', exercise_id: 'e', grade: 75 }];
    // Record 1 has lost its syllabus above, so it can't be the model. A missing time becomes NaN,
    // which isn't above 0 either.
    const open = results.find(({ syllabus_id, seconds_to_end_date: left }) => syllabus_id && Number(left) > 0);
    if (isNewThere) results.push({ ...open, id: 'new', title: 'Atividade novinha' });
  });
  await change<Json[]>(page, '/subjects', (subjects) => {
    for (const subject of subjects) subject.color = null;
  });
  await change<Json[]>(page, '/syllabi', ([syllabus]) => {
    Object.assign(syllabus ?? {}, { collection_id: null });
  });
  await signIn(page, 'lia');
  await openTab(page, 'homework');
  await page.getByText(/atividades para fazer/).waitFor();
  assert.equal(await page.getByText('Aconteceu um erro inesperado').count(), 0);

  // The route reads this variable at every request, so it needn't be registered again.
  isNewThere = true;
  await page.clock.install({ time: Date.now() + 8 * 24 * 3_600_000 });
  await page.goto(school.address);
  await page.waitForFunction(() => JSON.stringify(window.store?.getState() ?? {}).includes('novinha'));
  await page.getByText('Bom dia').or(page.getByText('Boa')).first().waitFor();
  // Counting errors while something still loads could give 0 too early.
  await page.waitForFunction(() => !document.querySelector('[aria-label="Carregando"]'));
  assert.equal(await page.getByText('Aconteceu um erro inesperado').count(), 0);
  await page.unrouteAll({ behavior: 'ignoreErrors' });
});
