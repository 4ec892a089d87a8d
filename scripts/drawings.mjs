// Turns the drawings of src/svg into the pictures that the app shows. Run it after changing one.
//
// All look drawn by one hand: lines 3 wide at the size shown, round ends, colours of src/common/styles/colors.ts.
import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { Resvg } from '@resvg/resvg-js';

const source = 'src/svg';
/** The pictures that the phone's system shows (icons, splash) come in one size and lie outside the bundle. */
const system = /^app\//;

const write = (svg, path, scale) => {
  mkdirSync(dirname(path), { recursive: true });
  writeFileSync(path, new Resvg(svg, { fitTo: { mode: 'zoom', value: scale } }).render().asPng());
};

for (const file of readdirSync(source, { recursive: true }).sort()) {
  if (!file.endsWith('.svg')) continue;
  const svg = readFileSync(join(source, file), 'utf8');
  const name = file.slice(0, -'.svg'.length);
  if (system.test(name)) write(svg, join('assets', `${name.replace(system, '')}.png`), 1);
  else for (const scale of [1, 2, 3]) write(svg, join('src/img', `${name}${scale > 1 ? `@${scale}x` : ''}.png`), scale);
}
