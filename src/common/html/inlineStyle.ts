import type { TextStyle } from 'react-native';

/** The declarations of a "style" attribute, keyed by their names in lower case. */
export function readDeclarations(css = ''): Map<string, string> {
  const pairs = css.split(';').map((declaration) => declaration.split(/:(.*)/s));
  return new Map(pairs.map(([name = '', value = '']) => [name.trim().toLowerCase(), value.trim().toLowerCase()]));
}

const points: Record<string, number> = { '': 1, px: 1, pt: 4 / 3 };

/** In layout points. Undefined for relative and unknown lengths. */
export function readLength(value = ''): number | undefined {
  const [, digits, unit = ''] = /^(\d+(?:\.\d+)?|\.\d+)([a-z%]*)$/.exec(value) ?? [];
  const size = Number(digits) * (points[unit] ?? Number.NaN);
  return Number.isFinite(size) ? size : undefined;
}

const oneOf = <Value extends string>(values: readonly Value[], text = '') => values.find((value) => value === text);
const color = /^(#[\da-f]{3}|#[\da-f]{6}|rgba?\([\d\s.,%]+\)|[a-z]+)$/;
const inherited = /^(inherit|initial|unset|currentcolor|auto)$/;

/** Reads the few styles that a text may have. Content comes from outside, so all others are left out. */
export function readTextStyle(css: string, scale: number): TextStyle {
  const declared = readDeclarations(css);
  const ink = declared.get('color') ?? '';
  const fontSize = readLength(declared.get('font-size'));
  const decoration = declared.get('text-decoration') ?? declared.get('text-decoration-line');
  const style: TextStyle = {
    color: color.test(ink) && !inherited.test(ink) ? ink : undefined,
    fontSize: fontSize && fontSize * scale,
    lineHeight: fontSize && fontSize * scale * 1.5,
    fontStyle: oneOf(['italic', 'normal'], declared.get('font-style')),
    fontWeight: oneOf(['bold', 'normal'], declared.get('font-weight')),
    textAlign: oneOf(['left', 'right', 'center', 'justify'], declared.get('text-align')),
    textDecorationLine: oneOf(['underline', 'line-through', 'none'], decoration?.split(' ')[0]),
  };
  return Object.fromEntries(Object.entries(style).filter(([, value]) => value !== undefined));
}
