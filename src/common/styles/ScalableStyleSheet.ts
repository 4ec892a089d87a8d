import { memoize } from 'es-toolkit';
import { isBigScreen } from './screenUtils';
import { type NamedStyles, type PlainStyles, styleSheet } from './styleSheet';

type ScaledStyleSheet<Styles> = { get(scale: number): PlainStyles<Styles> };

/**
 * The scale of the space at the sides of a text. On phones it doesn't grow with the letters, which need that room
 * themselves. In miniatures it shrinks with them.
 */
export const getSideScale = (scale: number) => (isBigScreen() ? scale : Math.min(scale, 1));

/** The side scale is part of the key: a window can become as narrow as a phone's while it is open. */
const getKey = (scale: number) => `${scale} ${getSideScale(scale)}`;

/** Style sheets whose numbers grow with the reader's font scale; each scale is built once. */
export const ScalableStyleSheet = {
  create<Styles extends NamedStyles<Styles>>(
    styles: Styles & NamedStyles<Record<string, unknown>>,
  ): ScaledStyleSheet<Styles> {
    const sheets = new Map<string, PlainStyles<Styles>>();
    return {
      get(scale) {
        const key = getKey(scale);
        const sheet = sheets.get(key) ?? styleSheet.create<Styles>(scaleStyles(styles, scale));
        sheets.set(key, sheet);
        return sheet;
      },
    };
  },
};

/** The same for styles by HTML tag, as plain records for the HTML renderers. The same scale gives the same record. */
export const ScalableHtmlStyles = <Styles extends Record<string, object>>(styles: Styles) =>
  memoize((scale: number) => scaleStyles(styles, scale), { getCacheKey: getKey });

const scaleStyles = <Styles extends object>(styles: Styles, scale: number) =>
  Object.fromEntries(
    Object.entries(styles).map(([name, style]) => [
      name,
      Object.fromEntries(
        Object.entries(style).map(([property, value]) => [property, scaleValue(property, value, scale)]),
      ),
    ]),
  ) as Styles;

const sides = /^((margin|padding)(Horizontal|Left|Right|Start|End)?|gap|columnGap)$/;

function scaleValue(property: string, value: unknown, readersScale: number) {
  const scale = sides.test(property) ? getSideScale(readersScale) : readersScale;
  const isFixed = property === 'flex' || property === 'maxWidth' || /opacity/i.test(property);
  if (isFixed || typeof value !== 'number' || !Number.isFinite(value) || value === 0) return value;
  return Number.isInteger(value) ? Math.floor(value * scale) || 1 : value * scale;
}
