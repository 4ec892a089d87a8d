/** Points as a text with a decimal comma: "1,5", or "1,25" if one decimal is not enough. */
export function normalizePoints(points: number, decimalPlaces?: number | null): string {
  if (typeof points !== 'number' || Number.isNaN(points)) throw new Error('Points cannot be NaN!');
  if (points === 0) return '0';
  const defaultPlaces = points.toFixed(2).endsWith('0') ? 1 : 2;
  return points.toFixed(decimalPlaces || defaultPlaces).replace('.', ',');
}
