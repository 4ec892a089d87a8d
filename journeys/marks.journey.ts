import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';
import type { ElementHandle, Page } from 'playwright-core';
import { noteArrives, openChapter } from './chapterSteps';
import { enlargeLetters } from './largeLetters';
import { device, opened, school } from './place';
import { push, settle, signIn } from './steps';
import { type Device, newDevice, phone } from './support';
import { hold, pass, swipe } from './touch';

const title = 'Misturas por toda parte';
const first = /Uma chuva forte deixou barrenta/;
const wide = { width: 1366, height: 1024 };

let teacher: Device;
before(async () => {
  await opened;
  teacher = await newDevice(wide);
  await teacher.page.goto(school.address);
});
after(() => teacher.close());

const writeNote = async (page: Page, text: string) => {
  const field = page.getByTestId('text-input-comment');
  await field.tap();
  await field.pressSequentially(text);
};
async function save(page: Page) {
  await page.getByTestId('highlight-save-button').tap();
  await page.getByTestId('text-input-comment').waitFor({ state: 'detached' });
}
/** Closes the chapter: the next one would open beside it. */
async function close(page: Page) {
  await page.getByTestId('close-btn').tap();
  await page.getByTestId('close-btn').waitFor({ state: 'detached' });
}
const dismissTip = (page: Page) => page.getByText('ENTENDI').first().tap();

test('a student marks a paragraph by holding it, and finds the note again after a new start', async () => {
  const { page } = device;
  await signIn(page, 'lia');
  await openChapter(page, title);
  await dismissTip(page);
  await hold(page.getByText(first));
  await writeNote(page, 'Perguntar na aula');
  await save(page);
  // An app that is closed has a moment to save. A reload leaves it none.
  await page.evaluate(() => window.store.save());
  await page.reload();
  await openChapter(page, title);
  await page.getByText(first).tap();
  assert.equal(await page.getByTestId('text-input-comment').inputValue(), 'Perguntar na aula');
  await page.getByTestId('highlight-delete-button').tap();
  await page.getByRole('alertdialog').getByText('Excluir', { exact: true }).tap();
  await page.getByTestId('text-input-comment').waitFor({ state: 'detached' });
  // A tap that comes sooner would open the editor again.
  await pass(page, 500);
  await page.getByText(first).tap();
  await pass(page, 500);
  assert.equal(await page.getByTestId('text-input-comment').count(), 0);
});

test('a double tap marks it too, and the editor with its text survives a turn on page 7', async () => {
  const { page } = device;
  await close(page);
  await openChapter(page, title, { selectedCardIndex: 6 });
  const text = page.getByText('Tratar a água combina decantação, filtração e cloração.');
  await text.tap();
  await text.tap();
  await writeNote(page, 'Resumo');
  await page.setViewportSize({ width: phone.height, height: phone.width });
  await pass(page, 500);
  assert.equal(await page.getByTestId('text-input-comment').inputValue(), 'Resumo');
  await page.setViewportSize(phone);
  await page.getByText('Página 07 ').waitFor();
  await save(page);
});

test('a turn keeps the note that is being read, of several on one paragraph', async () => {
  const { page } = device;
  await close(page);
  await openChapter(page, title, { selectedCardIndex: 1 });
  await page
    .getByText(/Uma mistura reúne/)
    .first()
    .tap();
  await page.getByLabel('Destaque 1 de 3').waitFor();
  const second = page.getByLabel('Destaque 2 de 3');
  // The sheet may still be on its way up, and take the finger for its own.
  for (let tries = 0; tries < 5 && !(await second.isVisible()); tries += 1) {
    await swipe(page.getByTestId('pager').last(), { x: -250 });
    await pass(page, 1500);
  }
  await second.waitFor();
  await page.setViewportSize({ width: phone.height, height: phone.width });
  await pass(page, 500);
  assert.equal((await page.getByText('cai na prova').boundingBox())?.x, 16);
  await page.setViewportSize(phone);
  await page.keyboard.press('Escape');
  await page.getByText('cai na prova').waitFor({ state: 'detached' });
});

test("the chapter's tab shows the same mark, and leads to its page", async () => {
  const { page } = device;
  await close(page);
  const { chapterId, syllabusId } = await openChapter(page, title);
  await close(page);
  await push(page, { screen: 'ChapterOverview', props: { chapterId, syllabusId, initialTab: 'highlights' } });
  await page.getByTestId('highlight-preview').filter({ hasText: 'Resumo' }).getByText('Página 07').tap();
  await page.getByText(/Página 07 de/).waitFor();
});

test("a teacher's shared note reaches the class with the teacher's name, and the coordinator; nobody else", async (t) => {
  const { page } = teacher;
  await signIn(page, 'caio');
  await openChapter(page, title);
  await dismissTip(page);
  await hold(page.getByText(first));
  await page.getByText('ENTENDI', { exact: true }).last().tap();
  await writeNote(page, 'Tragam uma garrafa');
  await page.getByLabel('Compartilhar com minhas turmas').tap();
  await Promise.all([noteArrives(page, 'Tragam uma garrafa'), save(page)]);
  // This window has room for the note beside the page.
  await page.getByTestId('side-notes-view').getByText('Tragam uma garrafa').locator('visible=true').waitFor();

  const readers = { davi: true, rosa: true, theo: false };
  for (const [reader, isReached] of Object.entries(readers)) {
    const other = await newDevice();
    t.after(other.close);
    await other.page.goto(school.address);
    await signIn(other.page, reader);
    if (isReached) {
      await openChapter(other.page, title);
      await other.page.getByText('Caio comentou um trecho').locator('visible=true').first().waitFor();
    }
    await settle(other.page);
    const held = await other.page.evaluate(async () => JSON.stringify(window.store.getState()));
    assert.equal(held.includes('Tragam uma garrafa'), isReached, reader);
    if (reader === 'rosa') {
      await other.page.reload();
      await openChapter(other.page, title);
      await other.page.getByText('Caio comentou um trecho').locator('visible=true').first().waitFor();
    }
  }
});

test('beside a short page a long note can be read to its end, and follows its text', async () => {
  const { page } = teacher;
  await close(page);
  await openChapter(page, title, { selectedCardIndex: 3 });
  await hold(page.getByText(/Repare que nenhum método resolve tudo/));
  await page.getByTestId('text-input-comment').fill('Perguntem em casa de onde vem a água. '.repeat(12));
  await save(page);
  const note = page.getByTestId('comment-balloon').filter({ hasText: 'Perguntem em casa' }).locator('visible=true');
  const balloon = (await note.elementHandle()) as ElementHandle<Element>;
  await page.waitForFunction((one) => {
    const { left, bottom } = one.getBoundingClientRect();
    return one.contains(document.elementFromPoint(left + 30, bottom - 5));
  }, balloon);
  const { top } = await balloon.evaluate((one) => one.getBoundingClientRect());
  // The text moves down, as below a picture that comes late.
  await page
    .getByTestId('card-title')
    .filter({ hasText: 'Como pensa quem trata a água' })
    .evaluate((element) => {
      element.style.paddingBottom = '200px';
    });
  await page.waitForFunction(([one, before]) => one.getBoundingClientRect().top > before + 150, [
    balloon,
    top,
  ] as const);
  await close(page);
  await openChapter(page, title);
});

test('a report keeps its text through a failure and a turn, and reaches the school', async () => {
  const { page } = teacher;
  school.control.fault({ kind: 'fail', status: 500, path: '/report-content', times: 1 });
  await page.getByTestId('report-content-btn').tap();
  const field = page.getByTestId('report-problem-modal-form-input');
  // The text is typed as people do it: the tap alone must open the keyboard.
  await field.tap();
  await pass(page, 500);
  await page.keyboard.type('A figura 2 está trocada');
  await page.getByTestId('report-problem-modal-form-btn').tap();
  await page.getByText('Tentar novamente').tap();
  await page.setViewportSize({ width: wide.height, height: wide.width });
  await pass(page, 500);
  assert.equal(await field.inputValue(), 'A figura 2 está trocada');
  await page.getByTestId('report-problem-modal-form-btn').tap();
  await page.getByText('Agradecemos pela sua colaboração!').waitFor();
  assert.equal(school.control.received('/report-content').length, 2);
});

test('with large letters on a small phone a teacher reads on one line whom a note is for', async () => {
  const { page } = teacher;
  await page.getByText('Agradecemos pela sua colaboração!').waitFor();
  await page.getByLabel('Fechar', { exact: true }).tap();
  await page.setViewportSize({ width: 360, height: 740 });
  await enlargeLetters(page, 1.3);
  await page.getByText(first).tap();
  const question = page.getByText('Quem deve ver isso:');
  await question.waitFor();
  const lines = await question.evaluate((text) => {
    const range = document.createRange();
    range.selectNodeContents(text);
    return range.getClientRects().length;
  });
  assert.equal(lines, 1);
});
