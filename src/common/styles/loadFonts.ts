import { mapValues } from 'es-toolkit';
import { load } from '@/platform/fonts';
import { fonts } from './fonts';

/** Before the first screen. Icons fetch their own font when the first of them is drawn. */
export const loadFonts = (): Promise<void> => load(mapValues(fonts, ({ file }) => file));
