import { newDevice, openSchool } from '../../../journeys/support';

const rounds = 8;

declare global {
  interface Window {
    usableAt?: number;
  }
}

/** Notes when the thing can be seen, right after its frame is drawn. As text, since the compiler adds to functions. */
const watch = (testId: string) => `(function look() {
  const thing = document.querySelector('[data-testid="${testId}"]');
  if (thing?.checkVisibility()) setTimeout(() => { window.usableAt = performance.now(); });
  else requestAnimationFrame(look);
})()`;

/** Ms from opening the page to its first usable screen, on a device that never saw it. */
async function open(address: string, testId: string): Promise<number> {
  const { page, close } = await newDevice();
  await page.addInitScript({ content: watch(testId) });
  await page.goto(address);
  const usableAt = await page.waitForFunction(() => window.usableAt);
  const ms = (await usableAt.jsonValue()) ?? Number.NaN;
  await close();
  return ms;
}

/** Prints the shortest time of each page, given as folder and test identifier in turn. */
async function openPages([...args]: string[]) {
  const pages: { testId: string; school: Awaited<ReturnType<typeof openSchool>>; times: number[] }[] = [];
  while (args.length) {
    const [folder, testId = ''] = args.splice(0, 2);
    pages.push({ testId, school: await openSchool(folder), times: [] });
  }
  // In turn, since others use the machine too. The first round also fills the school's own cache.
  for (let round = 0; round < rounds; round++) {
    for (const { school, testId, times } of pages) times.push(await open(school.address, testId));
  }
  for (const { school } of pages) await school.close();
  return pages.map(({ times }) => Math.min(...times));
}

openPages(process.argv.slice(2)).then((times) => console.log(JSON.stringify(times)));
