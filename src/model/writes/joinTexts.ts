/** The school may change the ends of lines, and drop the last blanks. */
export const toPlainText = (text: string | null | undefined) => (text ?? '').replace(/\r\n?/g, '\n').trimEnd();

const gap = '\n\n';

/** Whole lines count: "2" is no part of "12", nor "Não" of "Não sei". */
const hasLines = (text: string, lines: string) => lines === '' || `\n${text}\n`.includes(`\n${lines}\n`);

/** What stands above the last lines of a text; null where it does not end with these. */
export function cutLines(text: string, lines: string): string | null {
  if (text === lines) return '';
  return lines !== '' && text.endsWith(`\n${lines}`) ? text.slice(0, -lines.length) : null;
}

/**
 * For two texts whose writers had not seen each other's. One that holds the other whole stands alone, and what both begin
 * with stands there once.
 */
export function joinTexts(theirs: string, ours: string): string {
  const above = toPlainText(theirs);
  if (hasLines(toPlainText(ours), above)) return ours;
  const parts = ours.split(gap);
  const firstNew = parts.findIndex((part) => !hasLines(above, toPlainText(part)));
  return firstNew < 0 ? theirs : [above, ...parts.slice(firstNew)].join(gap);
}
