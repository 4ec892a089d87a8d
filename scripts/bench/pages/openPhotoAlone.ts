import type { Page } from 'playwright-core';

/** Ms until a photo is drawn on a page that has nothing else. */
export const openPhotoAlone = (page: Page, uri = '') =>
  page.evaluate(async (address) => {
    const start = performance.now();
    const alone = Object.assign(document.createElement('img'), { src: address });
    alone.style.cssText = 'position:fixed;inset:0;width:100%;z-index:9';
    document.body.append(alone);
    while (!alone.complete) await new Promise(requestAnimationFrame);
    await new Promise(requestAnimationFrame);
    await new Promise((resolve) => setTimeout(resolve));
    const time = performance.now() - start;
    alone.remove();
    return time;
  }, uri);
