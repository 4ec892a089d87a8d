import { isListCell, isTextCell } from '@/model/chapters/cells';
import { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { Cell, Paragraph } from '@/model/records/chapter';
import type { HighlightAnchor } from '@/model/records/highlight';
import { asSent, fields, label, listOf, optional, text } from './readers';
import { splitParagraphs } from './splitParagraphs';

/** A record of a chapter or an exercise, its keys in camel case already. */
export interface ContentRecord {
  id?: string | null;
  createdAt?: string | null;
  [field: string]: unknown;
}

const readRecords = optional(listOf(asSent<ContentRecord>));
const isDialog = (cell?: ContentRecord) => cell?.type === 'DialogCell';

export type AnchorBase = Omit<HighlightAnchor, 'cellId'>;

/** Named one by one: a spread would take a quarter of the whole preparation. */
const toAnchor = ({ chapterVersionId, cardId, boxId }: AnchorBase, cellId: string): HighlightAnchor => ({
  chapterVersionId,
  cardId,
  boxId,
  cellId,
});

/**
 * Makes the cells ready to be drawn. It changes the records that it is given, and works once: list items are texts
 * before and paragraphs after. Hand in a private copy, never a record that stands in the store.
 */
export function modifyCellsInPlace(json: unknown, anchorBase?: AnchorBase): Cell[] {
  const cells = readRecords(json) ?? [];
  return cells.map((cell, place) => {
    if (isDialog(cell)) {
      cell.isFirst = !isDialog(cells[place - 1]);
      cell.isLast = !isDialog(cells[place + 1]);
    }
    return modifyCellInPlace(cell, anchorBase && cell.id ? toAnchor(anchorBase, cell.id) : undefined);
  });
}

export function modifyCellInPlace(record: ContentRecord, highlightAnchor?: HighlightAnchor): Cell {
  const cell = asSent<Cell>(record);
  const read = fields(record);
  if (cell.type === 'PoetryCell') {
    cell.paragraphs = toParagraphs(read('content', label).split('<p></p>'), highlightAnchor);
  } else if (isTextCell(cell)) {
    cell.paragraphs = toParagraphs(splitParagraphs(read('content', label)), highlightAnchor);
  } else if (isListCell(cell)) {
    const items = read('items', listOf(label));
    cell.items = items.map((item) => ({ paragraphs: toParagraphs(splitParagraphs(item), highlightAnchor) }));
  } else if (cell.type === 'ExerciseCell' && record.exercise) {
    cell.exercise = ExerciseV2.load(read('exercise', modifyExerciseCellsInPlace));
  }
  return cell;
}

const toParagraphs = (contents: string[], highlightAnchor?: HighlightAnchor): Paragraph[] =>
  contents.map((content) => ({ content, highlightAnchor, highlights: [] }));

/** The paragraphs of exercises have no anchor: they cannot be highlighted. */
export function modifyExerciseCellsInPlace(json: unknown): ContentRecord {
  const exercise = asSent<ContentRecord>(json);
  const read = fields(exercise);
  read('context', modifyCellsInPlace);
  read('questions', listOf(modifyQuestionCellsInPlace));
  return exercise;
}

function modifyQuestionCellsInPlace(question: unknown) {
  const read = fields(question);
  read('wording', modifyCellsInPlace);
  read('solution', modifyCellsInPlace);
  if (read('type', optional(text)) !== 'MultipleChoice') return;
  read(
    'choices',
    listOf((choice) => fields(choice)('content', modifyCellsInPlace)),
  );
}
