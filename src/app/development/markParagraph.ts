import { isListCell } from '@/model/chapters/cells';
import { getHighlightables } from '@/model/highlights/getHighlightables';
import type { ChapterHighlight } from '@/model/models/ChapterHighlight';
import { ContentCard } from '@/model/models/ContentCard';
import type { Cell, Paragraph } from '@/model/records/chapter';

/** The page with these highlights on one of its paragraphs, and with all of its other cells. */
export function markParagraph(card: ContentCard, marked: Paragraph, highlights: ChapterHighlight[]): ContentCard {
  const mark = (paragraph: Paragraph) => (paragraph === marked ? { ...paragraph, highlights } : paragraph);
  const markIn = (cell: Cell): Cell => {
    if (!getHighlightables(cell).includes(marked)) return cell;
    if (isListCell(cell)) {
      return { ...cell, items: cell.items.map(({ paragraphs }) => ({ paragraphs: paragraphs.map(mark) })) };
    }
    return 'paragraphs' in cell ? { ...cell, paragraphs: cell.paragraphs.map(mark) } : cell;
  };
  return ContentCard.load({ ...card, boxes: card.boxes.map((box) => ({ ...box, cells: box.cells.map(markIn) })) });
}
