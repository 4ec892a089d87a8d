import { cpSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import { type CDPSession, chromium } from 'playwright-core';
import { openSchool } from '../../../journeys/support';

const rounds = 10;

/** A script by which a page tells in its title when an element can be seen, right after that frame is drawn. */
const watch = (testId: string) => `<script>(function look() {
  const thing = document.querySelector('[data-testid="${testId}"]');
  if (!thing?.checkVisibility()) return requestAnimationFrame(look);
  setTimeout(() => { document.title = 'Usable after ' + performance.now(); });
})()</script></head>`;

/** Serves a copy of the page with this script. */
async function serve(folder: string, testId: string) {
  const copy = mkdtempSync(join(tmpdir(), 'page-'));
  cpSync(folder, copy, { recursive: true });
  const html = readFileSync(`${folder}/index.html`, 'utf8');
  writeFileSync(
    `${copy}/index.html`,
    html.replace('</head>', () => watch(testId)),
  );
  const { address, close } = await openSchool(copy);
  return { address, times: [] as number[], close: () => close().then(() => rmSync(copy, { recursive: true })) };
}

/**
 * Ms from opening the page to its first usable screen, on a device that never saw it. Nothing is attached to the page:
 * for an inspector the browser reads every script once more.
 */
async function open(browser: CDPSession, address: string): Promise<number> {
  const { browserContextId } = await browser.send('Target.createBrowserContext');
  const { targetId } = await browser.send('Target.createTarget', { url: address, browserContextId });
  let told: RegExpExecArray | null = null;
  while (!told) {
    await wait(50);
    const { targetInfo } = await browser.send('Target.getTargetInfo', { targetId });
    told = /^Usable after (.+)/.exec(targetInfo.title);
  }
  await browser.send('Target.disposeBrowserContext', { browserContextId });
  return Number(told[1]);
}

/** Prints the shortest time of each page, given as folder and test identifier in turn. */
async function openPages([...args]: string[]) {
  const browser = await chromium.launch({ executablePath: process.env.CHROMIUM_PATH });
  const session = await browser.newBrowserCDPSession();
  const pages: Awaited<ReturnType<typeof serve>>[] = [];
  while (args.length) {
    const [folder = '', testId = ''] = args.splice(0, 2);
    pages.push(await serve(folder, testId));
  }
  // The pages take turns, since others use the machine, too.
  for (let round = 0; round < rounds; round++) {
    for (const { address, times } of pages) times.push(await open(session, address));
  }
  await browser.close();
  for (const { close } of pages) await close();
  return pages.map(({ times }) => Math.min(...times));
}

openPages(process.argv.slice(2)).then((times) => console.log(JSON.stringify(times)));
