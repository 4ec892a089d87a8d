import { stripHtmlTags } from '@/common/htmlUtils';
import type { Cell, ListCell, TextCell } from '@/model/records/chapter';

const textCellTypes: ReadonlySet<string> = new Set<TextCell['type']>([
  'BaseTextCell',
  'BibliographicReferenceCell',
  'H1HeaderCell',
  'H2HeaderCell',
  'H3HeaderCell',
  'H4HeaderCell',
  'HighlightTextCell',
  'PoetryCell',
  'QuoteCell',
  'TeacherTipCell',
  'TextCell',
  'TitleCell',
]);

const listCellTypes: ReadonlySet<string> = new Set<ListCell['type']>([
  'NumericListCell',
  'BulletListCell',
  'ArrowListCell',
]);

export function isTextCell(cell: Cell): cell is TextCell {
  return textCellTypes.has(cell.type);
}

export function isListCell(cell: Cell): cell is ListCell {
  return listCellTypes.has(cell.type);
}

/** An inline cell stands beside the text cell that follows, where the window is wide enough. */
export function isInlineCell(cell: Cell) {
  return 'inline' in cell && Boolean(cell.inline);
}

export function canBeNextToInlineCell(cell: Cell) {
  return cell.type === 'TextCell';
}

/** Takes the first of `title`, `fileTitle` and `content` that the cell has, even if it is empty. */
export function getCellTitle(cell: Cell | { title?: string; fileTitle?: string; content?: string }) {
  if ('title' in cell) return cell.title ?? '';
  if ('fileTitle' in cell) return cell.fileTitle ?? '';
  return ('content' in cell && cell.content) || '';
}

/** Puts the title and the description of an external link, both HTML, into one paragraph. */
export function fixExternalLinkHtmlStructure(title: string, description?: string | null) {
  const rest = description ? ` - ${stripHtmlTags(description)}` : '';
  return `<p><strong>${stripHtmlTags(title)}</strong>${rest}</p>`;
}
