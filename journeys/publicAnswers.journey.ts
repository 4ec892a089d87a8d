import assert from 'node:assert/strict';
import { before, test } from 'node:test';
import type { Page } from 'playwright-core';
import { device, opened, school } from './place';
import { openTab, signIn } from './steps';
import { newDevice } from './support';
import { write } from './touch';

before(async () => {
  await opened;
  await signIn(device.page, 'caio');
});

/** From the home of a teacher to a chapter for teachers. */
async function openCover(page: Page, chapter: string) {
  await openTab(page, 'profile');
  await page.getByText('Formação continuada').tap();
  await page.getByText(chapter).last().tap();
}

async function openQuestions(page: Page, chapter: string, entry = 'Responder questões') {
  await openCover(page, chapter);
  await page.getByText(entry).last().tap();
}

const send = (page: Page) => page.getByTestId('form-message-and-files-confirm-btn').tap();

async function answer(page: Page, text: string, addMaterial = async () => {}) {
  await page.getByText('Adicionar resposta...').last().tap();
  await write(page.getByLabel('Sua resposta'), text);
  await addMaterial();
  await send(page);
}

async function kill(page: Page) {
  const died = page.waitForEvent('crash');
  const debug = await device.context.newCDPSession(page);
  debug.send('Page.crash').catch(() => undefined);
  await died;
}

/** The texts of this person that the school holds for the chapter that they answered last. */
async function readAtSchool(page: Page) {
  const { chapterId, token } = await page.evaluate(() => {
    const { chapterAnswers, user } = window.store.getState();
    return { chapterId: chapterAnswers.at(-1)?.activityId, token: user.getBearerTokenValue() };
  });
  const reply = await fetch(`${school.address}/platform/chapter-answers/${chapterId}/by-me`, {
    headers: { Authorization: `Bearer ${token}` },
  });
  return ((await reply.json()) as { text_answer: string }[]).map((one) => one.text_answer);
}

test('the cover of a chapter outside of any plan shows its subject whole', async () => {
  const { page } = device;
  await openCover(page, 'Uma horta eletiva');
  const subject = page.getByText('Eletiva', { exact: true }).last();
  await subject.waitFor();
  assert.equal(await subject.evaluate(({ clientWidth, scrollWidth }) => scrollWidth - clientWidth), 0);
  await page.evaluate(() => window.app.navigator.popTo('Home'));
});

test('a teacher answers with all kinds of material, and a colleague of another school reads it', async (t) => {
  const { page } = device;
  await openQuestions(page, 'Uma horta eletiva');
  await answer(page, 'Uma horta na laje', async () => {
    await page.getByTestId('form-add-link-button').tap();
    await write(page.getByTestId('add-link-input'), 'beira-rio.example/horta');
    await page.getByTestId('modal-insert-link').tap();
    const [consent] = await Promise.all([
      page.context().waitForEvent('page'),
      page.getByTestId('form-add-drive-button').tap(),
    ]);
    await Promise.all([consent.waitForEvent('close'), consent.getByText('Permitir').tap()]);
    await page.getByText('A água.pdf').tap();
    await page.getByText('Adicionar', { exact: true }).tap();
    await page.getByTestId('form-add-picture-button').tap();
    await page.getByText('Tirar uma foto').tap();
  });
  await page.getByText('Permitir', { exact: true }).tap();
  await page.getByText('Uma horta na laje').waitFor();

  const other = await newDevice();
  t.after(other.close);
  await other.page.goto(school.address);
  await signIn(other.page, 'celia');
  await openQuestions(other.page, 'Uma horta eletiva');
  await other.page.getByText('Uma horta na laje').waitFor();
  for (const material of ['http://beira-rio.example/horta', 'A água.pdf', /\.jpg$/]) {
    await other.page.getByRole('button', { name: material }).first().waitFor();
  }
});

const path = '/chapter-answers/';

test('an answer outlives a refusal, a cut line and the death of the app, and arrives once', async () => {
  const { context } = device;
  let { page } = device;
  await page.evaluate(() => window.app.navigator.popTo('Home'));
  await openQuestions(page, 'Perguntas que abrem');
  school.control.fault({ path, method: 'POST', kind: 'fail', status: 503, times: 1 });
  await answer(page, 'Esperei, e falaram');
  await page.getByText('Erro no envio. Clique para tentar novamente').tap();
  await page.getByText('Esperei, e falaram').waitFor();

  school.control.fault({ path, method: 'POST', kind: 'never answer' });
  await answer(page, 'Sem pressa');
  await page.getByLabel('Sua resposta').waitFor({ state: 'detached' });
  await kill(page);
  school.control.clear();
  const next = await context.newPage();
  await page.close();
  page = next;
  await page.goto(school.address);
  await page.waitForFunction(() => window.app);
  await openQuestions(page, 'Perguntas que abrem');
  await page.getByText('Sem pressa').waitFor();
  assert.deepEqual((await readAtSchool(page)).sort(), ['Esperei, e falaram', 'Sem pressa']);

  await page.evaluate(() => window.app.navigator.popTo('Home'));
  await openQuestions(page, 'O erro ensina', 'Questão 01'); // a chapter of the older format
  const letGo = school.control.hold({ path, method: 'POST', times: 1 });
  await answer(page, 'Li em voz alta');
  await page.getByText('Enviando...').waitFor();
  await page.evaluate(() => window.device.network('none'));
  await page.getByText('Erro no envio. Clique para tentar novamente').waitFor();
  letGo();
  await page.evaluate(() => window.device.network('wifi'));
  await page.getByText('Li em voz alta').waitFor();
  assert.deepEqual(await readAtSchool(page), ['Li em voz alta']);
});
