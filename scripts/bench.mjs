import { readdirSync } from 'node:fs';
import { openScreens } from './bench/openScreens.mjs';
import { readChapter } from './bench/readChapter.mjs';
import { readFigures } from './bench/readFigures.mjs';
import { startUp } from './bench/startUp.mjs';
import { readTextbook } from './bench/textbook.mjs';
import { install } from './install.mjs';

/** Every measure stands beside another of the same run, so that a slower machine changes no verdict. */
function tell({ name, measured, beside, limit, aim, unit = 'ms' }) {
  const ratio = measured / beside;
  const verdict = ratio > limit ? '✗' : ratio > aim ? '–' : '✓';
  const wanted = limit ? `limit ${limit}` : `aim ${aim}`;
  console.log(
    `${verdict} ${name}: ${measured.toFixed(1)} ${unit}, ${ratio.toFixed(2)} times ${beside.toFixed(1)} ${unit} (${wanted})`,
  );
  if (ratio > limit) process.exitCode = 1;
}

await install({ withTests: true });
const files = readdirSync('scripts/bench').filter((file) => file.endsWith('.ts'));
for (const file of files) {
  for (const result of await readFigures('scripts/bench/measure.mjs', `scripts/bench/${file}`)) tell(result);
}
for (const result of await startUp()) tell(result);
for (const result of await readTextbook()) tell(result);
for (const result of await readChapter()) tell(result);
for await (const result of openScreens()) tell(result);
