import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { getPlaceOfChapter } from './chapterSteps';
import { seeAboveKeyboard, showKeyboard } from './keyboard';
import { enlargeLetters } from './largeLetters';
import { opened, school } from './place';
import { back, seen, signIn } from './steps';
import { newDevice, tablet } from './support';
import { takesTouches, write } from './touch';

const smallPhone = { width: 360, height: 740 };
const chapter = 'Misturas por toda parte';

async function openFor(username: string, viewport: typeof smallPhone) {
  await opened;
  const device = await newDevice(viewport);
  await device.page.goto(school.address);
  await signIn(device.page, username);
  return device;
}

async function openMaterials(page: Page) {
  const { chapterId, syllabusId } = await getPlaceOfChapter(page, chapter);
  await page.evaluate((props) => window.app.navigator.present({ screen: 'ChapterOverview', props }), {
    chapterId,
    syllabusId,
    initialTab: 'attachments',
  });
}

/** Waits until the student has so many unseen materials with this title. */
const seeNews = (page: Page, title: string, count: number) =>
  page.waitForFunction(
    ([wanted, expected]) =>
      Object.values(window.store.getState().allExtraContentsResource)
        .flatMap(({ data }) => data ?? [])
        .filter((one) => one.title === wanted && !one.studentExtraContentView).length === expected,
    [title, count] as const,
  );

const refresh = (page: Page) =>
  page.evaluate(async () => {
    const { allExtraContentsResource: lists, syllabusIntervalsResource } = window.store.getState();
    const syllabusInterval = syllabusIntervalsResource.data?.find(({ displayName }) => displayName in lists);
    if (syllabusInterval) await window.store.load('allExtraContentsResource', { syllabusInterval });
  });

for (const [name, size] of Object.entries({ phone: smallPhone, tablet })) {
  test(`a teacher shares a photo, a link and a file, and a student opens all three, on a ${name}`, async (t) => {
    const title = name === 'phone' ? 'Feira da água' : 'Feira do ar';
    const caio = await openFor('caio', size);
    t.after(caio.close);
    const { page } = caio;
    await openMaterials(page);
    await page.getByTestId('create-attachment-btn').waitFor();
    await page.getByTestId('create-attachment-btn').tap();
    await write(page.getByLabel('Título'), title);
    await write(page.getByLabel('Descrição do Material'), 'Tragam o cartaz.');
    await page.getByRole('button', { name: 'Link' }).tap();
    await write(page.getByTestId('add-link-input'), 'beira-rio.example/feira');
    await page.getByTestId('modal-insert-link').tap();
    await page.getByRole('button', { name: 'Foto' }).tap();
    await page.getByText('Tirar uma foto').tap();
    const [consent] = await Promise.all([
      page.context().waitForEvent('page'),
      page.getByRole('button', { name: 'Drive' }).tap(),
    ]);
    await Promise.all([consent.waitForEvent('close'), consent.getByText('Permitir').tap()]);
    await page.getByRole('checkbox', { name: 'A água.pdf' }).tap();
    await page.getByText('Adicionar', { exact: true }).tap();
    await page.getByRole('checkbox', { name: '6º A' }).tap();
    await page.getByRole('checkbox', { name: '6º B' }).tap();
    await page.getByText('ENVIAR').tap();
    await page.getByText('Permitir', { exact: true }).tap();
    await page.getByText('Postagem criada com sucesso').waitFor();
    await page.getByText(title).first().waitFor();

    const lia = await openFor('lia', size);
    t.after(lia.close);
    await openMaterials(lia.page);
    await lia.page.getByText(title).first().waitFor();
    await seeNews(lia.page, title, 1);
    await lia.page.getByTestId('see-extra-content-button').first().tap();
    await lia.page.getByText('Cap. 02 - Material').waitFor();
    // Until then the chapter below is still in view, and shows the same photo.
    await takesTouches(lia.page);
    await seen(lia.page.getByText('Tragam o cartaz.')).waitFor();
    await seen(lia.page.getByRole('button', { name: /\.jpg$/ })).tap();
    await lia.page
      .getByAltText(/^(Foto \d+ de|Imagem$)/)
      .last()
      .waitFor();
    await back(lia.page);
    for (const attachment of ['http://beira-rio.example/feira', 'A água.pdf']) {
      await lia.page.getByRole('button', { name: attachment }).last().tap();
    }
    await lia.page.waitForFunction(() => window.device.opened.length === 2);
    await seeNews(lia.page, title, 0);
    await refresh(lia.page);
    await seeNews(lia.page, title, 0);

    const later = await openFor('caio', size);
    t.after(later.close);
    await openMaterials(later.page);
    await later.page.getByText('1 visualização').first().tap();
    await later.page.getByLabel(/^Lia .*: visualizou$/).waitFor();
  });
}

test('everything of the form and of a thread can be reached on a low phone with large letters and a keyboard', async (t) => {
  const { page, close } = await openFor('caio', { width: 360, height: 500 });
  t.after(close);
  await enlargeLetters(page, 1.35);
  await openMaterials(page);
  await page.getByText('O filtro em casa').evaluate((card) => card.scrollIntoView({ block: 'center' }));
  await page.getByTestId('create-attachment-btn').tap();
  await page.getByLabel('Título').tap();
  await showKeyboard(page, 220);
  await seeAboveKeyboard(page.getByLabel('Título'), 'the title');
  await page.getByLabel('Título').pressSequentially('Feira');
  await page.getByLabel('Descrição do Material').tap();
  await page.getByLabel('Descrição do Material').pressSequentially('Um\nDois\nTrês\nQuatro');
  await seeAboveKeyboard(page.getByLabel('Descrição do Material'), 'the text');
  await showKeyboard(page, 0);
  await page.getByRole('checkbox', { name: '6º A' }).tap();
  await page.getByText('ENVIAR').tap();
  await page.getByText('Postagem criada com sucesso').waitFor();

  await page.evaluate(() => {
    const material = Object.values(window.store.getState().chapterExtraContents)
      .flatMap((chapters) => Object.values(chapters))
      .flatMap(({ data }) => data ?? [])
      .find(({ title }) => title === 'Roteiro do filtro');
    const [studentGroupId] = material?.studentGroupIds ?? [];
    window.app.navigator.push({
      screen: 'CommentThread',
      props: {
        syllabusId: material?.syllabusId ?? '',
        commentThreadsResourceId: material?.commentThreadsResourceId ?? '',
        studentGroupId,
      },
    });
  });
  const field = page.getByLabel('Adicione um comentário...');
  await field.tap();
  await showKeyboard(page, 220);
  await field.pressSequentially('Um\nDois\nTrês\nQuatro\nCinco\nSeis\nSete');
  await seeAboveKeyboard(page.getByText('Caio Bertolazzo Reis').last(), 'what is answered');
  await showKeyboard(page, 0);
  await page.getByLabel('Enviar').tap();
  await page.getByText('Comentário enviado com sucesso.').waitFor();
});
