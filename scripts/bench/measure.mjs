// node --import tsx scripts/bench/measure.mjs <file>
// Prints what the file measures, one thing or several, over the device that the tests have.
import { existsSync } from 'node:fs';
import Module from 'node:module';
import { resolve } from 'node:path';

const resolveFile = Module._resolveFilename;
Module._resolveFilename = function find(name, ...request) {
  const found = resolveFile.call(this, name === 'react-native' ? 'react-native-web' : name, ...request);
  const own = /^(.*\/src\/platform\/[^.]+)(\.tsx?)$/.exec(found);
  return own ? [`${own[1]}.jest${own[2]}`, `${own[1]}.web${own[2]}`, found].find(existsSync) : found;
};

const { name, run } = await import(resolve(process.argv[2]));
console.log(JSON.stringify([await run()].flat().map((result) => ({ name, ...result }))));
// What was measured may have planned more work, which would keep this program alive.
process.exit();
