import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Locator, Page } from 'playwright-core';
import { begin, openCover } from './activitySteps';
import { asPerson } from './asPerson';
import { enlargeLetters } from './largeLetters';
import { device, school } from './place';
import { openTab, press, seen, signIn } from './steps';
import { newDevice } from './support';
import { atRest, pass } from './touch';

/** How often another screen came to the front. */
const countChanges = () =>
  window.device.told.filter(
    ({ call, args: [crumb] }) => call === 'breadcrumb' && (crumb as { category?: string }).category === 'navigation',
  ).length;

/** Taps twice at one place, whatever has come there meanwhile. Returns how often the screen has changed. */
async function tapTwice(page: Page, control: Locator, pause: number) {
  await control.scrollIntoViewIfNeeded();
  const box = await atRest(page, () => control.boundingBox());
  assert.ok(box);
  const before = await page.evaluate(countChanges);
  await page.mouse.move(box.x + box.width / 2, box.y + box.height / 2);
  // The second tap doesn't wait until a busy page has answered the first.
  const press = () => Promise.all([page.mouse.down(), page.mouse.up()]);
  await Promise.all([press(), page.waitForTimeout(pause).then(press)]);
  await pass(page, 600);
  return (await page.evaluate(countChanges)) - before;
}

/** Opens one screen three times over the home. */
const openOver = (page: Page, screen: 'ProfileEditor' | 'ProfileCredits') =>
  page.evaluate(async (name) => {
    const { navigator } = window.app;
    for (let depth = 0; depth < 3; depth += 1) {
      navigator.push({ screen: name, props: { depth } });
      await navigator.waitForPendingNavigations();
    }
    await new Promise((resolve) => setTimeout(resolve, 500));
  }, screen);

const goHome = (page: Page) =>
  page.evaluate(async () => {
    const { navigator } = window.app;
    for (let left = 9; left > 0 && navigator.canPop(); left -= 1) {
      navigator.pop();
      await navigator.waitForPendingNavigations();
    }
    await new Promise((resolve) => setTimeout(resolve, 400));
  });

const controls: Record<string, (page: Page) => Promise<Locator>> = {
  async week(page) {
    await page.getByTestId('home-tab-studentWeek').click();
    return page.getByTestId('homework-box').or(page.getByTestId('exam-box')).first();
  },
  async index(page) {
    await page.getByTestId('home-tab-homework').click();
    return page.getByTestId('grid-item-0');
  },
  async greeting(page) {
    await page.getByTestId('home-tab-homework').click();
    return page.getByTestId('homeworks-spotlight-button');
  },
  async back(page) {
    await openOver(page, 'ProfileEditor');
    return page.getByRole('button', { name: /voltar/i }).last();
  },
  async close(page) {
    await openOver(page, 'ProfileCredits');
    return page.getByRole('button', { name: /voltar/i }).last();
  },
};

test('two quick taps open or close one screen', async () => {
  const { page } = device;
  await signIn(page, 'lia');
  for (const [name, find] of Object.entries(controls)) {
    for (const pause of [0, 120]) {
      const control = await find(page);
      await control.waitFor();
      assert.equal(await tapTwice(page, control, pause), 1, `${name}, ${pause} ms apart`);
      await goHome(page);
    }
  }
});

test('what two quick taps open on a small phone with large letters is neither answered nor chosen from', async (t) => {
  const { page, close } = await newDevice({ width: 360, height: 640 });
  t.after(close);
  await page.goto(school.address);
  await signIn(page, 'tomas');
  await enlargeLetters(page, 1.5);
  const dialog = page.locator('[aria-modal=true]');

  await openTab(page, 'profile');
  await tapTwice(page, page.getByTestId('interval-switcher-btn'), 150);
  await page.getByTestId('modal-overlay').tap({ position: { x: 180, y: 20 } });
  await dialog.waitFor({ state: 'detached' });

  await press(page, 'Editar perfil');
  await seen(page.getByTestId('name-input')).waitFor();
  await pass(page, 600); // a new screen takes no press at once
  await tapTwice(page, seen(page.getByRole('button', { name: 'Salvar' })), 150);
  await dialog.getByText('Confirmar alterações?').waitFor();
  await dialog.getByRole('button', { name: 'Cancelar' }).tap();
  await dialog.waitFor({ state: 'detached' });
  await goHome(page);

  await openCover(page, 'Segunda chamada: frações');
  await begin(page);
  await seen(page.getByTestId('submit-btn')).tap();
  await page.getByText('Existem algumas questões não respondidas').waitFor();
  await pass(page, 1000);
  await tapTwice(page, seen(page.getByRole('button', { name: 'Entregar' })), 150);
  await dialog.getByRole('button', { name: 'Entregar prova' }).waitFor();
  const person = await asPerson(school.address, 'tomas');
  assert.equal((await person.readWork('Segunda chamada: frações')).isFinished, false);
});
