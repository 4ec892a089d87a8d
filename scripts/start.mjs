import { bundle, folderOf } from './bundle.mjs';
import { install } from './install.mjs';
import { endPrograms, run } from './run.mjs';

let isOpen = false;
process.on('SIGINT', () => {
  // The school hears Ctrl-C too, and ends with a goodbye.
  if (isOpen) return;
  endPrograms();
  process.exit();
});

try {
  await install({ withTests: false });
  await bundle('web', () => console.log('Building the page…'));
  isOpen = true;
  const { ok } = await run(process.execPath, ['--import', 'tsx', 'school/serve.ts', folderOf('web')]);
  process.exitCode = ok ? 0 : 1;
} catch (error) {
  console.error(error.message);
  process.exitCode = 1;
}
