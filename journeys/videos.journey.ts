import assert from 'node:assert/strict';
import { before, test } from 'node:test';
import type { Response } from 'playwright-core';
import { present } from './photoSteps';
import { device, opened, school } from './place';
import { signIn } from './steps';

/** The chapter with its three kinds of videos, once the home knows it; null until then. */
async function findChapter() {
  const { collections, syllabiResource } = window.store.getState();
  const found = Object.values(collections.objects)
    .flatMap(({ chapterDescriptions }) => chapterDescriptions)
    .find(({ title }) => title === 'O caminho da água');
  const syllabus = syllabiResource.data?.find(({ collectionId }) => collectionId === found?.collectionId);
  if (!found || !syllabus) return null;
  const place = { chapterId: found.id, collectionId: found.collectionId, syllabusId: syllabus.id };
  await window.store.load('chapterResource', place);
  const chapter = window.store.getState().chaptersByCollection[place.collectionId]?.[place.chapterId]?.object;
  const cells = JSON.stringify(chapter);
  return chapter && { ...place, chapter, uri: /"videoUri":"([^"]+)"/.exec(cells)?.[1] ?? '' };
}
type Found = NonNullable<Awaited<ReturnType<typeof findChapter>>>;
let found: Found;

before(async () => {
  await opened;
  await signIn(device.page, 'lia');
  found = (await (await device.page.waitForFunction(findChapter)).jsonValue()) as Found;
});

const colours = { primaryColor: '#1B5E20', secondaryColor: '#FFC107' };
const cover = () => ({ ...colours, chapter: found.chapter, syllabusId: found.syllabusId });
const close = async () => {
  await device.page.getByLabel('Voltar à tela anterior').first().tap();
  await device.page.getByLabel('Voltar à tela anterior').waitFor({ state: 'detached' });
};

/** Waits until the film in the page of its host moves. */
async function seeFilm() {
  const frame = await (await device.page.waitForSelector('iframe')).contentFrame();
  assert.ok(frame);
  await frame.waitForFunction(() => (document.querySelector('video')?.currentTime ?? 0) >= 0.3);
}

test('a page’s video and both kinds of the cover play in the browser', async () => {
  const { page } = device;
  await present(page, 'VideoViewer', { ...colours, uri: found.uri, instruction: '<p>Assista e anote.</p>' });
  await page.getByText('Assista e anote.').waitFor();
  await page.getByText('Canal: ').waitFor();
  await seeFilm();
  await close();

  for (const one of [...(found.chapter.videos ?? []), ...(found.chapter.curatedVideos ?? [])]) {
    const file = one.links?.find(({ name }) => name === 'mobile')?.url;
    const uri = file ? `${file}#t=0.1` : one.url;
    await present(page, 'CoverVideoViewer', { ...cover(), uri, videoId: one.id, videoTitle: one.title });
    await page.getByText(one.title).waitFor();
    await seeFilm();
    await close();
  }
});

test('"SIM" under a video is there after a restart', async () => {
  const { page } = device;
  const open = () =>
    present(page, 'CoverVideoViewer', { ...cover(), uri: found.uri, videoId: 'gota', videoTitle: 'Uma gota' });
  const yes = page.getByTestId('positively-rate-btn');
  const chosenYes = yes.and(page.locator('[aria-selected=true]'));
  const isRating = (reply: Response) => reply.url().endsWith('/binary-ratings') && reply.request().method() === 'PUT';
  await open();
  await Promise.all([page.waitForResponse(isRating), yes.tap()]);
  await chosenYes.waitFor();
  await page.evaluate(() => window.store.save());
  await page.goto(school.address);
  await page.waitForFunction(() => window.app);
  await open();
  await chosenYes.waitFor();

  // A video that plays goes on offline. Whoever opens one now is told that it needs a connection.
  await page.evaluate(() => window.device.network('none'));
  await seeFilm();
  await close();
  await open();
  await page.getByText('Conecte-se à internet', { exact: true }).waitFor();
  await close();
  await page.evaluate(() => window.device.network('wifi'));
});

test('a linked video plays although its stream fails, repeats after its end, and can be left', async () => {
  const { page } = device;
  await page.waitForFunction(findChapter);
  const { chapterId, syllabusId, chapter } = found;
  const videoId = chapter.videos?.[0]?.id;
  await present(page, 'VideoPlayer', { chapterId, syllabusId, videoId });
  await page.locator('video').waitFor();
  await page.getByTestId('video-spinner').waitFor({ state: 'detached' });
  // The controls have gone by themselves, or will soon.
  await page.getByLabel('Mostrar os controles do vídeo').tap();
  const slider = page.getByLabel('Posição do vídeo');
  const width = (await slider.boundingBox())?.width ?? 0;
  await slider.tap({ position: { x: width - 1, y: 20 } });
  await page.getByLabel('Repetir').tap();
  await page.getByLabel('Pausar').waitFor();
  await page.waitForFunction(() => {
    const { currentTime = 0 } = document.querySelector('video') ?? {};
    return currentTime > 0.2 && currentTime < 10;
  });
  await page.touchscreen.tap(200, 400);
  await close();

  await present(page, 'VideoPlayer', { chapterId, syllabusId, videoId: 'none' });
  await page.getByText('Aconteceu um erro inesperado').waitFor();
  await close();
});
