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

/** Installs a browser in the home folder. It can't start on a bare machine, which lacks libraries that it needs. */
async function installOwn() {
  await run('npx', ['playwright-core', 'install', 'chromium'], { quiet: true });
  const { chromium } = await import('playwright-core');
  const path = chromium.executablePath();
  return isProgram(path) && (await run(path, ['--version'], { quiet: true })).ok ? path : undefined;
}

/** Installs a browser for the whole machine, with all that it needs. */
async function installForAll() {
  if (process.getuid?.() !== 0 || !(await run('apt-get', ['update'], { quiet: true })).ok) return undefined;
  await run('apt-get', ['install', '-y', 'chromium'], { quiet: true });
  return installed();
}

/** The path of a Chromium: the one set or found, else one that is installed now. */
export async function browser() {
  const found = installed();
  if (found) return found;
  console.log('Looking for a browser to install…');
  const path = (await installOwn()) ?? (await installForAll());
  if (path) return path;
  throw new Error('No Chromium was found, and none could be installed. Name one in CHROMIUM_PATH.');
}
