import { weakMapMemoize } from 'reselect';
import { areListsShallowEqual } from '@/common/utils';
import { isListCell } from '@/model/chapters/cells';
import type { Chapter } from '@/model/models/Chapter';
import type { ChapterHighlight } from '@/model/models/ChapterHighlight';
import type { ContentBox } from '@/model/models/ContentBox';
import type { ContentCard } from '@/model/models/ContentCard';
import type { Cell, Paragraph } from '@/model/records/chapter';

/**
 * Makes a copy of a record with other parts. The same parts give the same copy each time, and the record's own parts
 * give the record itself: so only what has other highlights than before is drawn again.
 */
const replacing = <Key extends string>(key: Key) =>
  weakMapMemoize(
    <Part, Whole extends { [K in Key]: readonly Part[] }>(whole: Whole, ...parts: Part[]): Whole =>
      areListsShallowEqual(whole[key], parts)
        ? whole
        : Object.assign(Object.create(Object.getPrototypeOf(whole)), whole, { [key]: parts }),
  );

const withHighlights = replacing('highlights');
const withParagraphs = replacing('paragraphs');
const withItems = replacing('items');
const withCells = replacing('cells');
const withBoxes = replacing('boxes');

/** The chapter with its highlights in their paragraphs. */
export function markChapter(chapter: Chapter, marks: ReadonlyMap<Paragraph, readonly ChapterHighlight[]>): Chapter {
  if (marks.size === 0) return chapter;
  const markParagraph = (paragraph: Paragraph) => withHighlights(paragraph, ...(marks.get(paragraph) ?? []));
  const markText = <Text extends { paragraphs: Paragraph[] }>(text: Text) =>
    withParagraphs(text, ...text.paragraphs.map(markParagraph));
  const markCell = (cell: Cell): Cell => {
    if (isListCell(cell)) return withItems(cell, ...cell.items.map(markText));
    return 'paragraphs' in cell ? markText(cell) : cell;
  };
  const markBox = (box: ContentBox) => withCells(box, ...box.cells.map(markCell));
  const markCard = (card: ContentCard) => withBoxes(card, ...card.boxes.map(markBox));
  return chapter.withCards(chapter.cards.map(markCard));
}
