import { loadAsync } from 'expo-font';
import { fonts } from './fonts';
import { iconFonts } from './glyphs';

/** Before the first screen: a text drawn earlier would keep the system's font, and an icon its empty box. */
export async function loadFonts(): Promise<void> {
  const texts = Object.fromEntries(Object.entries(fonts).map(([name, { file }]) => [name, file]));
  await loadAsync(Object.assign(texts, ...Object.values(iconFonts).map(({ font }) => font)));
}
