import type { CDPSession, Page } from 'playwright-core';
import { openChapter } from '../../../journeys/chapterSteps';
import { signIn } from '../../../journeys/steps';
import { newDevice, openSchool } from '../../../journeys/support';
import { readBooks } from '../../../school/content/books';

const pageCount = 20;
const paragraphsEach = 40;
const rounds = 10;

/** Pages with paragraphs of the sample books, over and over. */
function writePages(): string[][] {
  const texts = readBooks()
    .flatMap(({ chapters }) => chapters.flatMap(({ chapter }) => chapter.cards))
    .flatMap(({ boxes }) => boxes.flatMap(({ cells }) => cells))
    .flatMap(({ type, content }) => (type === 'TextCell' && typeof content === 'string' ? [content] : []))
    .flatMap((content) => content.match(/<p>.*?<\/p>/gs) ?? [])
    .filter((text) => !text.includes('<img'));
  const textAt = (place: number) => texts[place % texts.length] ?? '';
  return Array.from({ length: pageCount }, (_, page) =>
    Array.from({ length: paragraphsEach }, (_, place) => textAt(page * paragraphsEach + place)),
  );
}

/** Puts these pages in place of those that a chapter has in the store. */
const replacePages = (page: Page, place: { chapterId: string; collectionId: string }, pages: string[][]) =>
  page.evaluate(
    ([{ chapterId, collectionId }, texts]) => {
      const chapter = window.store.getState().chaptersByCollection[collectionId]?.[chapterId]?.object;
      if (!chapter) throw new Error('The chapter is not loaded');
      const chapterVersionId = chapter.versionId ?? '';
      const cards = texts.map((paragraphs, index) => {
        const cardId = `page${index}`;
        const boxes = [0, 10, 20, 30].map((first) => {
          const anchor = { chapterVersionId, cardId, boxId: `box${first}`, cellId: 'text' };
          const own = paragraphs.slice(first, first + 10);
          const prepared = own.map((content) => ({ content, highlightAnchor: anchor, highlights: [] }));
          const cell = { id: 'text', type: 'TextCell' as const, content: own.join(''), paragraphs: prepared };
          return { id: anchor.boxId, type: 'basic', cells: [cell] };
        });
        return { id: cardId, boxes };
      });
      window.store.dispatch({
        type: 'CHAPTER_FOR_COLLECTION_RECEIVED',
        collectionId,
        chapter: { ...chapter, cards },
      });
    },
    [place, pages] as const,
  );

/** Opens the chapter, or the same as plain HTML. Gives the ms until its first page is drawn. */
const open = (page: Page, props: object | null, pages: string[][]) =>
  page.evaluate(
    async ([wanted, texts]) => {
      const start = performance.now();
      // In a task of the page: the browser's `ScriptDuration` leaves out scripts that a tool runs.
      await new Promise<void>((done) =>
        setTimeout(() => {
          if (wanted) window.app.navigator.present({ screen: 'ChapterLecture', props: wanted as never });
          else {
            const plain = document.createElement('div');
            plain.dataset.testid = 'pager';
            plain.style.cssText =
              'background:#fff;display:flex;inset:0;overflow:auto;position:fixed;z-index:9;' +
              'color:#35373b;font:17px/29px DroidSerif;letter-spacing:-0.3px';
            const style = 'box-sizing:border-box;flex:none;height:100%;overflow:auto;padding:14px;width:100%';
            plain.innerHTML = `<div style="display:flex;width:100%">${texts
              .map((paragraphs) => `<div style="${style}">${paragraphs.join('')}</div>`)
              .join('')}</div>`;
            document.body.append(plain);
          }
          done();
        }),
      );
      do await new Promise(requestAnimationFrame);
      while (!document.querySelector('[data-testid=pager] :is(p, [dir=auto])'));
      // The time ends after that frame.
      await new Promise((resolve) => setTimeout(resolve));
      return performance.now() - start;
    },
    [props, pages] as const,
  );

/** Turns to each page in turn, and waits until it is drawn. */
const turnAll = (page: Page) =>
  page.evaluate(async () => {
    const pager = document.querySelector('[data-testid=pager]');
    if (!pager) throw new Error('No pages are open');
    const pages = [...(pager.firstElementChild?.children ?? [])];
    // Waits as readers do, until the pager has settled on its first page.
    await new Promise((resolve) => setTimeout(resolve, 300));
    for (const [index, one] of pages.entries()) {
      pager.scrollLeft = index * pager.clientWidth;
      const furthest = pages[Math.min(index + 2, pages.length - 1)] ?? one;
      do await new Promise(requestAnimationFrame);
      while (!one.textContent || !furthest.textContent);
    }
    await new Promise((resolve) => setTimeout(resolve, 500));
    return pages.length;
  });

async function getWork(session: CDPSession): Promise<number> {
  const { metrics } = await session.send('Performance.getMetrics');
  const names = ['ScriptDuration', 'LayoutDuration', 'RecalcStyleDuration'];
  return 1000 * metrics.reduce((sum, { name, value }) => sum + (names.includes(name) ? value : 0), 0);
}

/** Prints the least ms of opening and of turning all pages, in the app and as plain HTML, at each speed. */
async function readChapter() {
  const school = await openSchool();
  const { page, close } = await newDevice();
  await page.goto(school.address);
  await signIn(page, 'lia');
  const place = await openChapter(page, 'Misturas por toda parte');
  await page.getByText('ENTENDI').first().tap();
  const pages = writePages();
  await replacePages(page, place, pages);
  const session = await page.context().newCDPSession(page);
  await session.send('Performance.enable', { timeDomain: 'threadTicks' });
  const shut = () =>
    page.evaluate(async () => {
      document.querySelector('body > [data-testid=pager]')?.remove();
      window.app.navigator.dismissAll();
      await window.app.navigator.waitForPendingNavigations();
      await new Promise((resolve) => setTimeout(resolve, 500));
    });
  await shut();

  const results: Record<string, number>[] = [];
  for (const rate of [1, 4]) {
    await session.send('Emulation.setCPUThrottlingRate', { rate });
    const least = { opened: Infinity, openedPlain: Infinity, turned: Infinity, turnedPlain: Infinity };
    const keep = (name: keyof typeof least, ms: number) => {
      least[name] = Math.min(least[name], ms);
    };
    for (let round = 0; round < rounds; round += 1) {
      for (const [props, opened, turned] of [
        [place, 'opened', 'turned'],
        [null, 'openedPlain', 'turnedPlain'],
      ] as const) {
        const before = await getWork(session);
        keep(opened, await open(page, props, pages));
        if ((await turnAll(page)) !== pageCount) throw new Error('Another chapter is open');
        keep(turned, (await getWork(session)) - before);
        await shut();
      }
    }
    results.push(least);
  }
  await close();
  await school.close();
  return results;
}

readChapter().then((results) => console.log(JSON.stringify(results)));
