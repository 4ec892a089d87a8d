import type { Locator, Page } from 'playwright-core';
import { seeAboveKeyboard, showKeyboard } from './keyboard';
import { openTab, seen, shows } from './steps';
import { atRest, pass } from './touch';

export const cardOf = (page: Page, title: string) =>
  page
    .getByTestId('activity-card')
    .filter({ has: page.getByText(title, { exact: true }) })
    .filter({ visible: true });

/** Scrolls down to the last card that a list has drawn. */
export async function scrollOn(page: Page) {
  const last = page.getByTestId('activity-card').filter({ visible: true }).last();
  // The list may draw other cards in its place at this moment.
  await last.scrollIntoViewIfNeeded().catch(() => undefined);
  await pass(page, 100);
}

/** Goes down the list until the card stands in the middle of the screen. */
export async function findCard(page: Page, title: string) {
  const card = cardOf(page, title);
  await page.getByTestId('activity-card').filter({ visible: true }).first().waitFor();
  // The list draws some cards ahead, and takes them out again unless they come into view.
  const bringIntoView = () =>
    card.evaluateAll(([found]) => {
      found?.scrollIntoView({ block: 'center' });
      return Boolean(found);
    });
  for (let screens = 0; screens < 40 && !(await atRest(page, bringIntoView)); screens += 1) await scrollOn(page);
  return card;
}

/** Opens a report as a student finds it: among the activities of its subject. */
export async function openReport(page: Page, subject: string, title: string) {
  await openTab(page, 'homework');
  await seen(page.getByText(subject, { exact: true })).tap();
  const card = await findCard(page, title);
  await card.getByRole('button', { name: 'ir para o relatório' }).tap();
}

/** From the home to the cover of an activity. */
export async function openCover(page: Page, title: string) {
  await openTab(page, 'homework');
  await page.getByTestId('homeworks-spotlight-button').tap();
  await openCard(page, title);
}

/** From the list to the cover. */
export async function openCard(page: Page, title: string) {
  const card = seen(page.getByTestId('activity-card').filter({ hasText: title }));
  await card.getByRole('button').last().tap();
  // Waits for the cover: its buttons have the same names as those of the cards.
  await shows(page, 'StudentHomeworkView');
}

/** From the cover to the exercises. */
export async function begin(page: Page) {
  await seen(page.getByRole('button', { name: /^(Responder|Começar|Continuar|Refazer|Rever)/ })).tap();
  await seen(page.getByTestId('submit-btn')).waitFor();
}

/** The first of several that lies on the page in view: the pages beside it are drawn, too. */
export async function inView(page: Page, found: Locator): Promise<Locator> {
  const drawn = found.filter({ visible: true });
  // All places are read at once: while the pager moves, some of the elements go.
  const findPlaces = () => drawn.evaluateAll((all) => all.map((one) => one.getBoundingClientRect().x));
  for (;;) {
    const places = await atRest(page, findPlaces);
    const index = places.findIndex((x) => x >= 0 && x < (page.viewportSize()?.width ?? 0));
    if (index >= 0) return drawn.nth(index);
  }
}

/** Waits until the card of a question rests on the screen. The pager draws cards beside the screen, too. */
export async function restsAt(page: Page, question: number) {
  const title = page.getByTestId('numbering').filter({ hasText: `Questão ${String(question).padStart(2, '0')}` });
  const readLeft = async () => (await title.last().boundingBox())?.x ?? -1;
  for (let left = -1; left < 0 || left >= (page.viewportSize()?.width ?? 0); ) left = await atRest(page, readLeft);
}

export const choose = async (page: Page) => (await inView(page, page.getByRole('radio'))).tap();

export async function writeAnswer(page: Page, text: string) {
  await (await inView(page, page.getByText('Responda aqui', { exact: true }))).tap();
  await showKeyboard(page, 300);
  await seeAboveKeyboard(page.getByLabel('Sua resposta'), 'an answer');
  await page.keyboard.type(text);
  await showKeyboard(page, 0);
}

export const goTo = (page: Page, question: number) =>
  seen(page.getByTestId(`exercise-menu-item-${question - 1}`)).tap();
