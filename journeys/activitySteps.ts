import assert from 'node:assert/strict';
import type { Locator, Page } from 'playwright-core';
import { localDate } from '../school/dates';
import { samplePassword } from '../school/state/people';
import { seen } from './accountSteps';

interface Answer {
  exercise_id: string;
  text_answer: string | null;
  choice_id: string | null;
  photo_uris: string[];
  is_final: boolean;
}
interface Activity {
  id: string;
  title: string;
  end_date: string;
}
interface Delivery {
  finished_at: string | null;
  was_forced?: boolean;
}

/** Speaks with the school as one of its people, past the app. */
export async function asPerson(address: string, username: string) {
  const form = new FormData();
  const login = { username, password: samplePassword, client_id: 'vantel-learn', grant_type: 'password' };
  for (const [key, value] of Object.entries(login)) form.append(key, value);
  const reply = await fetch(`${address}/identity/public/auth/access-tokens/multi`, { method: 'POST', body: form });
  const { results } = (await reply.json()) as { results: { access_token: string }[] };
  const headers = { Authorization: `Bearer ${results[0]?.access_token}` };
  const ask = async <Reply>(method: string, path: string, body?: object): Promise<Reply> => {
    const sent = await fetch(`${address}/platform${path}`, { method, headers, body: body && JSON.stringify(body) });
    assert.equal(sent.status, 200, `${method} ${path}`);
    return sent.json() as Reply;
  };
  return {
    /** A teacher moves the end of an activity. */
    async endIn(title: string, ms: number) {
      const { results } = await ask<{ results: Activity[] }>('GET', '/activities/all-i-have-access');
      const activity = results.find((one) => one.title === title);
      await ask('PUT', '/activities/bulk-upsert', [{ ...activity, end_date: localDate(new Date(Date.now() + ms)) }]);
    },
    /** A teacher gives an activity once more, changed. Gives its id. */
    async giveAnew(title: string, changes: object) {
      const { results } = await ask<{ results: Activity[] }>('GET', '/activities/all-i-have-access');
      const id = crypto.randomUUID();
      const activity = { ...results.find((one) => one.title === title), id, ...changes };
      await ask('PUT', '/activities/bulk-upsert', [activity]);
      return id;
    },
    /** What the school has of a student's own work. */
    async readWork(title: string) {
      const { results, _embedded } = await ask<{
        results: Activity[];
        _embedded: { answers: Record<string, Answer[]>; activity_status: Record<string, Delivery> };
      }>('GET', '/activities/for-me');
      const id = results.find((one) => one.title === title)?.id ?? '';
      const answers = _embedded.answers[id] ?? [];
      return {
        texts: answers.flatMap(({ text_answer }) => text_answer || []),
        photos: answers.flatMap(({ photo_uris }) => photo_uris),
        choices: answers.flatMap(({ choice_id }) => choice_id ?? []).length,
        areFinal: answers.length > 0 && answers.every(({ is_final }) => is_final),
        isFinished: Boolean(_embedded.activity_status[id]?.finished_at),
      };
    },
  };
}

/** From the home to the cover of an activity. */
export async function openCover(page: Page, title: string) {
  await page.getByTestId('home-tab-homework').tap();
  await page.getByTestId('homeworks-spotlight-button').tap();
  const card = seen(page.getByTestId('activity-card').filter({ hasText: title }));
  await card.scrollIntoViewIfNeeded();
  await card.getByRole('button').last().tap();
}

/** From the cover to the exercises. */
export async function begin(page: Page) {
  await seen(page.getByRole('button', { name: /^(Responder|Começar|Continuar|Refazer|Rever)/ })).tap();
  await seen(page.getByTestId('submit-btn')).waitFor();
}

/** The first of several that lies on the page in view: the pages beside it are drawn, too. */
export async function inView(page: Page, found: Locator): Promise<Locator> {
  for (;;) {
    for (const one of await found.filter({ visible: true }).all()) {
      const { x = -1 } = (await one.boundingBox()) ?? {};
      if (x >= 0 && x < (page.viewportSize()?.width ?? 0)) return one;
    }
    await page.waitForTimeout(50);
  }
}

/** Until the pager rests on a question. The head of the page names it at once, its card comes later. */
export async function restsAt(page: Page, question: number) {
  const title = page.getByText(`Questão ${String(question).padStart(2, '0')}`, { exact: true }).last();
  for (let before = -1, left = await readLeft(title); ; before = left, left = await readLeft(title)) {
    if (left === before && left >= 0 && left < (page.viewportSize()?.width ?? 0)) return;
    await page.waitForTimeout(100);
  }
}
const readLeft = async (found: Locator) => (await found.boundingBox())?.x ?? -1;

export const choose = async (page: Page) => (await inView(page, page.getByRole('radio'))).tap();

export async function writeAnswer(page: Page, text: string) {
  await (await inView(page, page.getByText('Responda aqui', { exact: true }))).tap();
  await page.keyboard.type(text);
}

export const goTo = (page: Page, question: number) =>
  seen(page.getByTestId(`exercise-menu-item-${question - 1}`)).tap();
