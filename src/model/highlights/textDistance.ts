import { distance } from 'fastest-levenshtein';

/** How much of the shorter text may differ. */
const tolerance = 0.25;

/** A text, and how often it has each word. Counted in advance, since one text is compared with many. */
interface ComparedText {
  text: string;
  /** Where two spaces follow each other, the empty text between them counts as a word. */
  wordCount: number;
  countByWord: ReadonlyMap<string, number>;
}

export function toComparedText(text: string): ComparedText {
  const words = text.split(' ');
  const countByWord = new Map<string, number>();
  for (const word of words) countByWord.set(word, (countByWord.get(word) ?? 0) + 1);
  return { text, wordCount: words.length, countByWord };
}

/** 0 for equal texts, and at most about the tolerance for others; null for texts that don't match. */
export function computeDistance(one: ComparedText, other: ComparedText): number | null {
  const shorter = Math.min(one.text.length, other.text.length);
  const excess = Math.abs(one.text.length - other.text.length) / shorter;
  if (shorter === 0 || (shorter > 80 && excess > tolerance)) return null;
  if (shorter >= 30) return compareWords(one, other);
  if (excess > tolerance) return null;
  const share = distance(one.text, other.text) / shorter;
  return share <= tolerance ? share : null;
}

function compareWords(one: ComparedText, other: ComparedText): number | null {
  const fewer = Math.min(one.wordCount, other.wordCount);
  const limit = Math.ceil(tolerance * fewer);
  if (Math.abs(one.wordCount - other.wordCount) > limit) return null;
  let difference = 0;
  for (const [word, count] of one.countByWord) {
    difference += Math.abs(count - (other.countByWord.get(word) ?? 0));
    if (difference > limit) return null;
  }
  for (const [word, count] of other.countByWord) {
    if (!one.countByWord.has(word)) difference += count;
    if (difference > limit) return null;
  }
  return difference / fewer;
}
