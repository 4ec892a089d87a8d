/** The school may change the ends of lines, and drop the last blanks. */
export const toPlainText = (text: string | null | undefined) => (text ?? '').replace(/\r\n?/g, '\n').trimEnd();

const gap = '\n\n';

/**
 * For two texts whose writers had not seen each other's. One that holds the other whole stands alone, and what both begin
 * with stands there once.
 */
export function joinTexts(theirs: string, ours: string): string {
  const above = toPlainText(theirs);
  if (toPlainText(ours).includes(above)) return ours;
  const parts = ours.split(gap);
  const firstNew = parts.findIndex((part) => !above.includes(toPlainText(part)));
  return firstNew < 0 ? theirs : [above, ...parts.slice(firstNew)].join(gap);
}
