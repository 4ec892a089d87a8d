import { memoize } from 'es-toolkit';
import { type NamedStyles, type PlainStyles, styleSheet } from './styleSheet';

type ScaledStyleSheet<Styles> = { get(scale: number): PlainStyles<Styles> };

/** Style sheets whose numbers grow with the reader's font scale; each scale is built once. */
export const ScalableStyleSheet = {
  create<Styles extends NamedStyles<Styles>>(
    styles: Styles & NamedStyles<Record<string, unknown>>,
  ): ScaledStyleSheet<Styles> {
    const sheets = new Map<number, PlainStyles<Styles>>();
    return {
      get(scale) {
        const sheet = sheets.get(scale) ?? styleSheet.create<Styles>(scaleStyles(styles, scale));
        sheets.set(scale, sheet);
        return sheet;
      },
    };
  },
};

/** Of styles by HTML tag: plain records, for the HTML renderers. The same scale gives the same record. */
export const ScalableHtmlStyles = <Styles extends Record<string, object>>(styles: Styles) =>
  memoize((scale: number) => scaleStyles(styles, scale));

const scaleStyles = <Styles extends object>(styles: Styles, scale: number) =>
  Object.fromEntries(
    Object.entries(styles).map(([name, style]) => [
      name,
      Object.fromEntries(
        Object.entries(style).map(([property, value]) => [property, scaleValue(property, value, scale)]),
      ),
    ]),
  ) as Styles;

function scaleValue(property: string, value: unknown, scale: number) {
  const isFixed = property === 'flex' || property === 'maxWidth' || /opacity/i.test(property);
  if (isFixed || typeof value !== 'number' || !Number.isFinite(value) || value === 0) return value;
  return Number.isInteger(value) ? Math.floor(value * scale) || 1 : value * scale;
}
