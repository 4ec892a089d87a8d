import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { iconFonts } from './glyphs';

const icon = new RegExp(`<(${Object.keys(iconFonts).join('|')})\\b[^>]*?\\bname=("[^"]*"|\\{[^}]*\\})`, 'g');

/** Finds names in quotes that the icon's font lacks. A name in a variable is checked by the compiler alone. */
const findMissingGlyphs = (source: string) =>
  [...source.matchAll(icon)].flatMap(([, font, value = '']) => {
    const glyphs = Object.entries(iconFonts).find(([name]) => name === font)?.[1].glyphMap ?? {};
    const names = [...value.replace(/<.*>/, '').matchAll(/["']([\w-]+)["']/g)].map(([, name = '']) => name);
    return names.filter((name) => !(name in glyphs)).map((name) => `${font} ${name}`);
  });

test('every icon that the app draws is in its font, and the font is among those loaded at the start', () => {
  const root = join(__dirname, '../..');
  const files = readdirSync(root, { recursive: true, encoding: 'utf8' }).filter((name) =>
    /(?<!\.test)\.tsx$/.test(name),
  );
  const sources = files.map((name) => readFileSync(join(root, name), 'utf8'));
  expect(sources.length).toBeGreaterThan(100);
  expect(sources.flatMap(findMissingGlyphs)).toEqual([]);

  const used = sources.flatMap((source) => [...source.matchAll(/@expo\/vector-icons\/(\w+)/g)].map(([, font]) => font));
  expect(Object.keys(iconFonts)).toEqual(expect.arrayContaining(used));

  const planted = '<Ionicons size={2} name="md-arrow-back" /><MaterialIcons name={on ? \'check-box\' : "minus-box"} />';
  expect(findMissingGlyphs(planted)).toEqual(['Ionicons md-arrow-back', 'MaterialIcons minus-box']);
});
