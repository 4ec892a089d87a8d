import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import type { Fault } from '../school/control';
import { openKit } from './kitPage';

const chooseFiles = (page: Page) => page.getByText('Responda com arquivos do Drive').tap();

/** Opens the picker of files, and with it the consent page in front of it. */
async function openPicker() {
  const page = await openKit({ kit: 'drive' });
  const [consent] = await Promise.all([page.context().waitForEvent('page'), chooseFiles(page)]);
  return { page, consent };
}

async function letIn(consent: Page) {
  await Promise.all([consent.waitForEvent('close'), consent.getByText('Permitir').tap()]);
}

test('whoever lets the app in finds files by any name, and adds those of two searches at once', async () => {
  const { page, consent } = await openPicker();
  await letIn(consent);
  for (const [search, name] of [
    ["D'ÁGUA", "Copo d'água.png"],
    ['1\\2', 'Aula 1\\2, resumo.pdf'],
  ] as const) {
    await page.getByTestId('search-text-input').fill(search);
    await page.getByText(name).tap();
  }
  await page.getByText('2 arquivos selecionados').waitFor();
  await page.getByText('Adicionar', { exact: true }).tap();
  await page.getByTestId('search-text-input').waitFor({ state: 'detached' });
  await page.getByText('Permitir', { exact: true }).tap();
  await page.getByText('Permitir', { exact: true }).waitFor({ state: 'detached' });
  const files = () =>
    page
      .getByRole('button', { name: /\.(png|pdf)$/ })
      .evaluateAll((boxes) => boxes.map((box) => box.getAttribute('aria-label')));
  const added = ["Copo d'água.png", 'Aula 1\\2, resumo.pdf'];
  // The page shows the answer twice: to the student, and to a reader.
  assert.deepEqual(await files(), [...added, ...added]);
  await page.getByLabel('Remover').first().tap();
  await page.getByRole('button', { name: added[0] }).first().waitFor({ state: 'detached' });
  await page.getByRole('button', { name: added[0] }).first().waitFor({ state: 'detached' });
  assert.deepEqual(await files(), [added[1], added[1]]);
});

test('whatever Google answers, the picker says so or can be closed', async () => {
  const { page, consent } = await openPicker();
  await letIn(consent);
  await page.getByText('A água.pdf').waitFor();
  await page.getByLabel('Fechar').tap();

  const pretend = (fault?: Fault) =>
    page.evaluate(async (body) => {
      await fetch('/control/faults', { method: 'DELETE' });
      if (body) await fetch('/control/faults', { method: 'POST', body });
    }, fault && JSON.stringify(fault));
  for (const path of ['/google/oauth2', '/google/drive']) {
    for (const status of [401, 403, 500]) {
      await pretend({ path, kind: 'fail', status });
      const failed = page.waitForResponse((reply) => reply.url().includes(path) && reply.status() === status);
      await chooseFiles(page);
      await failed;
      await page.getByLabel('Fechar').waitFor({ state: 'detached' });
      await page.getByTestId('notice').getByText('Erro na conexão com o Google Drive.').waitFor();
    }
    await pretend({ path, kind: 'never answer' });
    await chooseFiles(page);
    await page.getByLabel('Carregando').waitFor();
    await page.getByLabel('Fechar').tap();
    await page.getByLabel('Fechar').waitFor({ state: 'detached' });
  }
  await pretend();
});

test('a refusal, and a consent page that was closed, end the wait', async () => {
  for (const leave of [
    (consent: Page) => consent.getByText('Recusar').tap(),
    async (consent: Page, page: Page) => {
      await page.evaluate(() => window.device.state('background'));
      await consent.close();
      await page.evaluate(() => window.device.state('active'));
    },
  ]) {
    const { page, consent } = await openPicker();
    await leave(consent, page);
    await page.getByTestId('notice').getByText('Erro na conexão com o Google Drive.').waitFor();
    await page.getByLabel('Fechar').waitFor({ state: 'detached' });
  }
});
