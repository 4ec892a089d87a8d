import { weakMapMemoize } from 'reselect';
import { isListCell } from '@/model/chapters/cells';
import type { Chapter } from '@/model/models/Chapter';
import type { ChapterHighlight } from '@/model/models/ChapterHighlight';
import type { ContentBox } from '@/model/models/ContentBox';
import type { ContentCard } from '@/model/models/ContentCard';
import type { Cell, Paragraph } from '@/model/records/chapter';

type Content = Pick<Chapter, 'cards'> | ContentCard | ContentBox | Cell;

/** The paragraphs that a reader can highlight, in reading order. The list is kept, since `content` never changes. */
export const getHighlightables = weakMapMemoize((content: Content): readonly Paragraph[] => collect(content));

function collect(content: Content): Paragraph[] {
  if ('cards' in content) return content.cards.flatMap(collect);
  if ('boxes' in content) return content.boxes.flatMap(collect);
  if ('cells' in content) return content.cells.flatMap(collect);
  if (isListCell(content)) return content.items.flatMap(({ paragraphs }) => paragraphs);
  return 'paragraphs' in content ? content.paragraphs : [];
}

const highlightsFromBoxes = (boxes: readonly ContentBox[]): ChapterHighlight[] =>
  boxes.flatMap(collect).flatMap(({ highlights }) => highlights);

export const highlightIdsFromBoxes = (boxes: readonly ContentBox[]) => highlightsFromBoxes(boxes).map(({ id }) => id);

export const getHighlightById = (boxes: readonly ContentBox[], id: string) =>
  highlightsFromBoxes(boxes).find((highlight) => highlight.id === id) ?? null;
