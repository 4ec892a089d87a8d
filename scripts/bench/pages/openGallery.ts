import type { Page } from 'playwright-core';
import { makePhotos } from '../../../journeys/photoSteps';
import { signIn } from '../../../journeys/steps';
import { newDevice, openSchool } from '../../../journeys/support';
import { openPhotoAlone } from './openPhotoAlone';

const rounds = 8;
const photo = { width: 1600, height: 1200 };

/** Ms from the press until the photo is drawn. */
const openGallery = (page: Page, uris: string[]) =>
  page.evaluate(async (addresses) => {
    const start = performance.now();
    const photos = addresses.map((uri) => ({ uri }));
    window.app.navigator.present({ screen: 'GalleryViewer', props: { photos } });
    let isSeen = false;
    while (!isSeen) {
      await new Promise(requestAnimationFrame);
      // The spinner of the photo beside it lies outside the window.
      const isWaiting = [...document.querySelectorAll('[aria-label=Carregando]')].some(
        (spinner) => spinner.getBoundingClientRect().left < innerWidth,
      );
      isSeen = !!document.querySelector<HTMLImageElement>('img[alt="Foto 1 de 30"]')?.complete && !isWaiting;
    }
    await new Promise((resolve) => setTimeout(resolve));
    const time = performance.now() - start;
    window.app.navigator.dismissAll();
    await window.app.navigator.waitForPendingNavigations();
    return time;
  }, uris);

/** Gives the shortest time of a gallery, and that of a photo alone. */
async function compare() {
  const school = await openSchool();
  const { page, close } = await newDevice();
  await page.goto(school.address);
  await signIn(page, 'lia');
  const uris = await makePhotos(
    page,
    Array.from({ length: 30 }, () => photo),
  );
  const plain = await page.context().newPage();
  await plain.goto(`${school.address}/robots.txt`);

  const times: [gallery: number, alone: number][] = [];
  // Each round begins with photos that the browser has not seen.
  for (let round = 0; round < rounds; round += 1) {
    const first = round * 3;
    await page.bringToFront();
    const gallery = await openGallery(page, [...uris.slice(first), ...uris.slice(0, first)]);
    await plain.bringToFront();
    times.push([gallery, await openPhotoAlone(plain, uris[first + 2])]);
  }
  await close();
  await school.close();
  return [Math.min(...times.map(([gallery]) => gallery)), Math.min(...times.map(([, alone]) => alone))];
}

compare().then((times) => console.log(JSON.stringify(times)));
