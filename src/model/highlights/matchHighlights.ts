import { groupBy, memoize, once } from 'es-toolkit';
import { weakMapMemoize } from 'reselect';
import type { ChapterHighlight } from '@/model/models/ChapterHighlight';
import type { Paragraph } from '@/model/records/chapter';
import type { HighlightAnchor } from '@/model/records/highlight';
import { computeDistance, toComparedText } from './textDistance';

/**
 * Attaches each highlight to the paragraph that it was made on. The chapter may have been revised since: the text
 * decides, first in the cells that the highlight names, then anywhere.
 */
export function matchHighlights(paragraphs: readonly Paragraph[], highlights: readonly ChapterHighlight[]) {
  const places = getKnownPlaces(paragraphs);
  const getFinder = once(() => createFinder(paragraphs));
  const matchesByHighlightable = new Map<Paragraph, ChapterHighlight[]>();
  const unmatchedHighlights: ChapterHighlight[] = [];

  for (const highlight of highlights) {
    const key = [...highlight.anchors.map(toCellKey), highlight.content].join('\n');
    if (!places.has(key)) places.set(key, getFinder()(highlight));
    const paragraph = places.get(key);
    if (!paragraph) unmatchedHighlights.push(highlight);
    else matchesByHighlightable.set(paragraph, [...(matchesByHighlightable.get(paragraph) ?? []), highlight]);
  }
  return { matchesByHighlightable, unmatchedHighlights };
}

/** The paragraph that has taken the place of this one, in a chapter with other marks or of another version. */
export const findParagraph = (paragraphs: readonly Paragraph[], { content, highlightAnchor }: Paragraph) =>
  createFinder(paragraphs)({ anchors: highlightAnchor ? [highlightAnchor] : [], content });

/** To search the whole chapter for a mark that has lost its place costs over 100 times a look into its cell. */
const getKnownPlaces = weakMapMemoize((_: readonly Paragraph[]) => new Map<string, Paragraph | undefined>());

const toCellKey = ({ cardId, boxId, cellId }: HighlightAnchor) => `${cardId}/${boxId}/${cellId}`;

function createFinder(paragraphs: readonly Paragraph[]) {
  const inCell = groupBy(paragraphs, ({ highlightAnchor }) => (highlightAnchor ? toCellKey(highlightAnchor) : ''));
  const textOf = memoize(({ content }: Paragraph) => toComparedText(withoutDevice(content)));

  return ({ anchors, content }: Pick<ChapterHighlight, 'anchors' | 'content'>): Paragraph | undefined => {
    const text = toComparedText(withoutDevice(content));
    const findIn = (candidates: readonly Paragraph[]) => {
      let closest: Paragraph | undefined;
      let least = Infinity;
      for (const paragraph of candidates) {
        const distance = computeDistance(text, textOf(paragraph)) ?? Infinity;
        if (distance < least) [closest, least] = [paragraph, distance];
      }
      return closest;
    };
    return findIn(anchors.flatMap((anchor) => inCell[toCellKey(anchor)] ?? [])) ?? findIn(paragraphs);
  };
}

/** Pictures are named by the folder that the chapter has on the device of whoever reads or marked it. */
const withoutDevice = (html: string) =>
  html.replace(/(["'])[^"']*\/collections\/[^/"']+\/chapters\/[^/"']+\//g, '$1bundle://');
