import { readdirSync } from 'node:fs';
import { install } from './install.mjs';

const quick = process.argv.includes('--quick');
/** If journeys are named, these are played, and nothing else is checked. */
const named = process.argv.filter((name) => name.endsWith('.journey.ts'));
const total = { passed: 0, failed: 0, repeated: [] };

async function check(name, work) {
  const from = Date.now();
  const result = await work().catch(({ message }) => ({ passed: 0, failed: 1, output: message }));
  const { passed, failed, output, repeated = [] } = result;
  total.passed += passed;
  total.failed += failed;
  total.repeated.push(...repeated);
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
    // Journeys come last and alone: people don't use the app beside eight other programs at work.
    await check('browser journeys', () => checks.journeys(journeys.map((name) => `journeys/${name}`)));
  }
} catch (error) {
  console.log(error.message);
  total.failed += 1;
}

const { passed, failed, repeated } = total;
// Printed, since these files may hide a real fault, which depends on time.
if (repeated.length) console.log(`Red at first, and played again alone: ${repeated.join(', ')}`);
console.log(`${passed} passed, ${failed} failed${repeated.length ? `, ${repeated.length} red at first` : ''}`);
process.exitCode = failed ? 1 : 0;
