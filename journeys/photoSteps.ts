import type { Page } from 'playwright-core';
import type { ScreenName } from '../src/app/screensConfig';
import type { Route } from '../src/kit/navigation';
import { pass, takesTouches } from './touch';

interface Kind {
  width: number;
  height: number;
}
const landscape = { width: 800, height: 600 };

/** Pictures with their numbers, as files of the device. Gives their addresses. */
export const makePhotos = (page: Page, kinds: readonly Kind[] | number) =>
  page.evaluate(
    async (sizes) => {
      const root = await navigator.storage.getDirectory();
      const documents = await root.getDirectoryHandle('documents', { create: true });
      const addresses: string[] = [];
      for (const [index, { width, height }] of sizes.entries()) {
        const canvas = new OffscreenCanvas(width, height);
        const paper = canvas.getContext('2d');
        if (!paper) throw new Error('The browser cannot draw');
        paper.fillStyle = `hsl(${index * 36} 60% 70%)`;
        paper.fillRect(0, 0, width, height);
        // Each picture is as full of detail as one from a camera.
        for (let spot = 0; spot < 2000; spot += 1) {
          paper.fillStyle = `hsl(${index * 36 + Math.random() * 30} 60% ${60 + Math.random() * 20}%)`;
          paper.fillRect(Math.random() * width, Math.random() * height, width / 30, height / 30);
        }
        paper.fillStyle = 'black';
        paper.font = `${height / 2}px sans-serif`;
        paper.fillText(String(index + 1), width / 4, (height * 2) / 3);
        const name = `photo-${index + 1}-${width}.jpg`;
        const file = await documents.getFileHandle(name, { create: true });
        const stream = await file.createWritable();
        await stream.write(await canvas.convertToBlob({ type: 'image/jpeg' }));
        await stream.close();
        addresses.push(`/device/documents/${name}`);
      }
      return addresses;
    },
    typeof kinds === 'number' ? Array.from({ length: kinds }, () => landscape) : [...kinds],
  );

/** Opens a screen of pictures, as pages do. `window.closedAt` then holds what its opener was told. */
export async function present(page: Page, screen: ScreenName, props: object) {
  await page.evaluate(
    async ([name, given]) => {
      const { navigator } = window.app;
      const closing = {
        onClosePress(index: number) {
          Object.assign(window, { closedAt: index });
          navigator.pop();
        },
      };
      navigator.present({ screen: name, props: { ...closing, ...given } } as Route);
      await navigator.waitForPendingNavigations();
    },
    [screen, props] as const,
  );
  await takesTouches(page);
}

/** What a person sees: which photo fills the window, how large, and whether the bars are there. */
export async function look(page: Page) {
  await pass(page, 800); // by then a tap is surely no double tap, and pages are at rest
  const photo = await page.getByAltText(/^(Foto \d+ de|Imagem$)/).evaluateAll((pictures) => {
    const seen = pictures.findLast((picture) => {
      const { left, right } = picture.getBoundingClientRect();
      return left < innerWidth / 2 && right > innerWidth / 2;
    });
    const zoom = (seen?.getBoundingClientRect().width ?? 0) / innerWidth;
    return `${seen?.getAttribute('alt')?.replace(/ de.*/, '')}, ${zoom.toFixed(1)}`;
  });
  return `${photo}, ${(await page.getByTestId('close-button').count()) ? 'bars' : 'no bars'}`;
}
