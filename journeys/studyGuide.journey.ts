import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Locator, Page } from 'playwright-core';
import { enlargeLetters } from './largeLetters';
import { findNameless, findSmallTargets } from './reach';
import { signIn } from './steps';
import { newDevice, openSchool, tablet } from './support';
import { pass } from './touch';

/** One step of each kind. Of several with the same name the last one is done. */
const steps = [
  'Ir para a primeira página do capítulo',
  'Ir para a seção agora é com você do capítulo',
  'Ir para a seção pratique do capítulo',
  'Ir para atividades que ficaram para trás',
  'Ir para questões erradas em atividades',
  'Ir para a lista de vídeos',
  'Ir para lista com novos desafios',
  'Ir para a atividade consolidando o aprendizado',
];

/** Opens the study guide on a device and at a school of its own. */
async function openGuide(size: { width: number; height: number }, follow: (page: Page) => Promise<void>) {
  const school = await openSchool();
  const device = await newDevice(size);
  const { page } = device;
  try {
    await page.goto(school.address);
    await signIn(page, 'ruan');
    await page.getByText('Ir para meu plano').tap();
    await page.getByText('Criar meu plano semanal').waitFor();
    await follow(page);
  } finally {
    await device.close();
    await school.close();
  }
}

async function showWeek(page: Page, ago: number) {
  await page
    .getByText(/^\d\d\/\d\d a \d\d\/\d\d$/)
    .first()
    .tap();
  await page.getByTestId(`option-touchable-${ago}`).tap();
}

/** Opens a day of the plan. That of today stands open already. */
async function unfold(page: Page, day: string) {
  const folded = page.getByLabel(`Ver Mais: ${day}`);
  const open = page.getByLabel(`Ver Menos: ${day}`);
  await folded.or(open).waitFor();
  if (await folded.isVisible()) await folded.tap();
  await open.waitFor();
}

/** Leaves out what lies on the pages beside the one in view, which are drawn, too. */
async function findInView(found: Locator) {
  const places = await found.evaluateAll((all) =>
    all.flatMap((one, place) => {
      const { left } = one.getBoundingClientRect();
      return left >= 0 && left < innerWidth ? place : [];
    }),
  );
  return places.map((place) => found.nth(place));
}

async function answerPage(page: Page) {
  for (const question of await findInView(page.getByRole('radiogroup'))) {
    // Tapped beside the picture of a choice, which would open.
    await question
      .getByRole('radio')
      .first()
      .tap({ position: { x: 24, y: 24 } });
  }
  for (;;) {
    const [field] = await findInView(page.getByText('Responda aqui ou no seu caderno...', { exact: true }));
    if (!field) return;
    await field.tap();
    await page.getByLabel('Sua resposta').last().pressSequentially('Porque sim');
    const save = page.getByText('SALVAR RESPOSTA').last();
    await save.tap();
    await save.waitFor({ state: 'detached' });
  }
}

async function finishStep(page: Page, name: string) {
  await page.getByLabel(name).last().tap();
  const end = page.getByRole('button', { name: 'Concluir' });
  await end.waitFor();
  await pass(page, 1000);
  const items = await page.getByTestId(/^exercise-menu-item-/).all();
  if (items.length === 0) await answerPage(page);
  for (const item of items) {
    await item.tap();
    await pass(page, 1000);
    await answerPage(page);
  }
  await end.tap();
}

async function returnToPlan(page: Page) {
  await page.getByText('Voltar para o meu plano').tap();
  await page.getByText('Parabéns! Você concluiu!').waitFor({ state: 'detached' });
}

for (const size of [{ width: 360, height: 740 }, tablet]) {
  test(`a student does a step of each kind on a window ${size.width} wide, and has a plan made`, () =>
    openGuide(size, async (page) => {
      await showWeek(page, 1);
      await page.getByText('1/7 Concluídas').waitFor();
      for (const day of ['Segunda', 'Terça', 'Quarta', 'Quinta', 'Sexta']) await unfold(page, day);
      assert.deepEqual([await findNameless(page), await findSmallTargets(page)], [[], []]);
      for (const [index, name] of steps.entries()) {
        await finishStep(page, name);
        // The first step is the only basic one of its day: confetti falls for it, and has gone after some seconds.
        await Promise.all([returnToPlan(page), index === 0 && page.getByTestId('confetti').waitFor()]);
      }
      await page.getByText('6/7 Concluídas').waitFor();
      await page.getByText('3 conquistas').waitFor();

      await showWeek(page, 0);
      await page.getByText('Criar meu plano semanal').tap();
      await page.getByText(/^0\/\d Concluídas$/).waitFor();
      assert.equal(await page.getByText('Criar meu plano semanal').count(), 0);
    }));
}

test('with large letters on a low window a step can be ended', () =>
  openGuide({ width: 360, height: 500 }, async (page) => {
    await enlargeLetters(page, 1.5);
    await showWeek(page, 1);
    await unfold(page, 'Quarta');
    let room = Number.NaN;
    await page.route('**/mark-as-done', async (route) => {
      await page.getByRole('button', { name: 'Concluindo...' }).waitFor();
      const counter = page.getByText(/^\d de \d$/);
      room = await counter.evaluate(({ clientWidth, scrollWidth }) => clientWidth - scrollWidth);
      await route.continue();
    });
    await finishStep(page, 'Ir para questões erradas em atividades');
    await returnToPlan(page);
    assert.equal(room, 0, 'The counter is cut off');
  }));

test('a video that is started moves to the top', () =>
  openGuide({ width: 360, height: 740 }, async (page) => {
    await showWeek(page, 1);
    await unfold(page, 'Quarta');
    await page.getByLabel('Ir para a lista de vídeos').tap();
    await page.getByRole('heading', { name: 'De onde vem a água do chão' }).waitFor();
    // The app itself makes the page in which the film plays.
    const film = page.frameLocator('iframe[srcdoc]').locator('video');
    // Doesn't wait until the film plays: it moves to the top then, and this page goes.
    await film.evaluate((video: HTMLVideoElement) => void video.play());
    await page.getByRole('heading', { name: 'Uma gota no solo' }).waitFor();
    await page.waitForFunction(() => document.querySelector('iframe')?.srcdoc.includes(' autoplay'));
  }));
