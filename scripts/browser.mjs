import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';
import { run } from './run.mjs';

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome'];

const isProgram = (path) => {
  try {
    accessSync(path, constants.X_OK);
    return true;
  } catch {
    return false;
  }
};

const installed = () =>
  [
    process.env.CHROMIUM_PATH,
    ...(process.env.PATH ?? '').split(delimiter).flatMap((folder) => names.map((name) => join(folder, name))),
  ].find((path) => path && isProgram(path));

/** The path of a Chromium: the one set or found, else one that is installed now. */
export async function browser() {
  const found = installed();
  if (found) return found;
  console.log('Looking for a browser to install…');
  if (process.getuid?.() === 0 && (await run('apt-get', ['update'], { quiet: true })).ok) {
    await run('apt-get', ['install', '-y', 'chromium'], { quiet: true });
    const chromium = installed();
    if (chromium) return chromium;
  }
  await run('npx', ['playwright-core', 'install', 'chromium'], { quiet: true });
  const { chromium } = await import('playwright-core');
  if (isProgram(chromium.executablePath())) return chromium.executablePath();
  throw new Error('No Chromium was found, and none could be installed. Name one in CHROMIUM_PATH.');
}
