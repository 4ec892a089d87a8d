import { existsSync, mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';

import { Resvg } from '@resvg/resvg-js';

import { versionOf } from './ids';
import { Mistake } from './mistake';

const root = join(__dirname, '..', '..');
/** What is built from the sample lies here; deleting it costs only time. */
const buildFolder = join(root, 'build', 'school');
/** Lato for print, the serif of the books, upright and in italics, and two handwritings of students. */
const fontFiles = [
  'node_modules/@expo-google-fonts/lato/400Regular/Lato_400Regular.ttf',
  'node_modules/@expo-google-fonts/lato/700Bold/Lato_700Bold.ttf',
  'node_modules/@expo-google-fonts/droid-serif/dcdbbe04f7d65d6dd062e948aad5cedf59b28322fcd555a4dbff9564ba77f032.ttf',
  'node_modules/@expo-google-fonts/droid-serif/f2412575e58a24ba7f60d09803924763e7420e8a18ef8535551454a69b0e2765.ttf',
  'school/sample/fonts/Caveat.ttf',
  'school/sample/fonts/PatrickHand.ttf',
].map((file) => join(root, file));

/** The content made from `source`, kept on disk between runs. */
const kept = (source: string, ending: string, make: () => Uint8Array): Uint8Array => {
  const file = join(buildFolder, `${versionOf(source)}${ending}`);
  if (existsSync(file)) return readFileSync(file);
  const content = make();
  mkdirSync(dirname(file), { recursive: true });
  // Tests run side by side: a half-written file must never be read.
  writeFileSync(`${file}.${process.pid}`, content);
  renameSync(`${file}.${process.pid}`, file);
  return content;
};

/** Phones draw no SVG in a page: drawings become PNG, in pixels of the given width. */
export const drawPng = (svg: string, width: number, place: string): Uint8Array =>
  kept(`${width} ${svg}`, '.png', () => {
    try {
      const font = { fontFiles, loadSystemFonts: false, defaultFontFamily: 'Lato' };
      return new Resvg(svg, { fitTo: { mode: 'width', value: width }, font }).render().asPng();
    } catch (error) {
      throw new Mistake(place, `this is no drawing: ${error instanceof Error ? error.message : error}`);
    }
  });
