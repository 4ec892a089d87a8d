import { bundle, folderOf } from './bundle.mjs';
import { install } from './install.mjs';
import { run } from './run.mjs';

// Ctrl-C ends the school, which says goodbye itself; then this ends too.
process.on('SIGINT', () => undefined);

try {
  await install({ withTests: false });
  await bundle('web');
  const { ok } = await run(process.execPath, ['--import', 'tsx', 'school/serve.ts', folderOf('web')]);
  process.exitCode = ok ? 0 : 1;
} catch (error) {
  console.error(error.message);
  process.exitCode = 1;
}
