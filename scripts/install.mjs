import { existsSync, readFileSync } from 'node:fs';
import { run } from './run.mjs';

const packagesIn = (lockFile) => (existsSync(lockFile) ? JSON.parse(readFileSync(lockFile, 'utf8')).packages : {});

/** Whether npm's own record of the installed tree holds what the lock file names. */
function isInstalled(withTests) {
  const installed = packagesIn('node_modules/.package-lock.json');
  return Object.entries(packagesIn('package-lock.json')).every(
    ([path, { version, dev, devOptional, optional }]) =>
      path === '' || optional || ((dev || devOptional) && !withTests) || installed[path]?.version === version,
  );
}

/** The database of the tests is compiled for one version of Node, and loads in no other. */
const openDatabase = () =>
  run(process.execPath, ['-e', "new (require('better-sqlite3'))(':memory:')"], { quiet: true });

/** Installs what the lock file names. The test tools are left out unless asked for: one compiles for a minute. */
export async function install({ withTests }) {
  if (isInstalled(withTests) && (!withTests || (await openDatabase()).ok)) return;
  console.log('Installing packages…');
  // Otherwise npm prints hundreds of lines of warnings, which nobody here can do anything about.
  const quietly = ['--no-audit', '--no-fund', '--loglevel=error'];
  const { ok } = await run('npm', ['ci', ...quietly, ...(withTests ? [] : ['--omit=dev'])]);
  if (!ok) throw new Error('The packages could not be installed.');
  const opened = withTests && (await openDatabase());
  if (opened && !opened.ok) throw new Error(`The database of the tests can't be opened.\n${opened.output}`);
}
