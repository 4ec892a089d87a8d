import { readdirSync } from 'node:fs';
import { install } from './install.mjs';

const quick = process.argv.includes('--quick');
/** Named ones are played, and nothing else is checked. */
const named = process.argv.filter((name) => name.endsWith('.journey.ts'));
const total = { passed: 0, failed: 0 };

async function check(name, work) {
  const from = Date.now();
  const { passed, failed, output } = await work().catch((error) => ({ passed: 0, failed: 1, output: error.message }));
  total.passed += passed;
  total.failed += failed;
  const seconds = ((Date.now() - from) / 1000).toFixed(0);
  console.log(`${failed ? '✗' : '✓'} ${name}: ${passed} passed, ${failed} failed (${seconds} s)`);
  if (failed) console.log(output.trimEnd());
}

try {
  await install({ withTests: true });
  const checks = await import('./checks.mjs');
  const rules = async () => {
    await Promise.all([
      check('types', checks.types),
      check('lint', checks.lint),
      check('import floors', checks.floors),
      check('settings of the bench', checks.benchSettings),
    ]);
  };
  if (named.length > 0) {
    await check('browser journeys', () => checks.journeys(named));
  } else if (quick) {
    await rules();
  } else {
    const journeys = readdirSync('journeys').filter((name) => name.endsWith('.journey.ts'));
    const lanes = [
      () => rules().then(() => check('unit and screen tests', checks.units)),
      () => check('page', checks.pageBorders),
      async () => {
        await check('Android bundle', checks.phoneBundle('android'));
        await check('iOS bundle', checks.phoneBundle('ios'));
        await check('native projects', checks.nativeProjects);
      },
    ];
    await Promise.all(lanes.map((lane) => lane()));
    // Last and alone: people don't read with eight other programs at work.
    await check('browser journeys', () => checks.journeys(journeys.map((name) => `journeys/${name}`)));
  }
} catch (error) {
  console.log(error.message);
  total.failed += 1;
}

console.log(`${total.passed} passed, ${total.failed} failed`);
process.exitCode = total.failed ? 1 : 0;
