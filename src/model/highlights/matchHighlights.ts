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

/** Finds a paragraph again in the chapter as it is now: its highlights or its version may have changed. */
export const findParagraph = (paragraphs: readonly Paragraph[], { content, highlightAnchor }: Paragraph) =>
  createFinder(paragraphs)({ anchors: highlightAnchor ? [highlightAnchor] : [], content });

/** Remembers what was found: a search of the whole chapter costs over 100 times as much as a look into one cell. */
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

/** Leaves out the chapter's folder in the addresses of pictures: every device has another one. */
const withoutDevice = (html: string) =>
  html.replace(/(["'])[^"']*\/collections\/[^/"']+\/chapters\/[^/"']+\//g, '$1bundle://');
