import { isListCell, isTextCell } from '@/model/chapters/cells';
import { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { Cell, Paragraph } from '@/model/records/chapter';
import type { HighlightAnchor } from '@/model/records/highlight';
import { asSent, fields, label, listOf, optional, text, wholeListOf } from './readers';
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

/** Names the fields one by one: a spread would take a quarter of the time of the whole preparation. */
const toAnchor = ({ chapterVersionId, cardId, boxId }: AnchorBase, cellId: string): HighlightAnchor => ({
  chapterVersionId,
  cardId,
  boxId,
  cellId,
});

/**
 * Makes the cells ready to be drawn, without those that cannot be read. It changes the records that it is given, and
 * works once: list items are texts before and paragraphs after. Hand in a private copy, never a record that stands in
 * the store.
 */
export function modifyCellsInPlace(json: unknown, anchorBase?: AnchorBase): Cell[] {
  const cells = readRecords(json) ?? [];
  for (const [place, cell] of cells.entries()) {
    if (!isDialog(cell)) continue;
    cell.isFirst = !isDialog(cells[place - 1]);
    cell.isLast = !isDialog(cells[place + 1]);
  }
  return listOf((cell) => {
    const record = asSent<ContentRecord>(cell);
    return modifyCellInPlace(record, anchorBase && record.id ? toAnchor(anchorBase, record.id) : undefined);
  })(cells);
}

export function modifyCellInPlace(record: ContentRecord, highlightAnchor?: HighlightAnchor): Cell {
  const cell = asSent<Cell>(record);
  const read = fields(record);
  if (cell.type === 'PoetryCell') {
    cell.paragraphs = toParagraphs(read('content', label).split('<p></p>'), highlightAnchor);
  } else if (isTextCell(cell)) {
    cell.paragraphs = toParagraphs(splitParagraphs(read('content', label)), highlightAnchor);
  } else if (isListCell(cell)) {
    const items = read(
      'items',
      wholeListOf((item) => text(item ?? '')),
    );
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
  prepareCells(exercise, 'context');
  // If one question can't be read, the whole exercise is left out: it could not be handed in without that question.
  fields(exercise)('questions', wholeListOf(modifyQuestionCellsInPlace));
  return exercise;
}

function modifyQuestionCellsInPlace(json: unknown) {
  const question = asSent<ContentRecord>(json);
  prepareCells(question, 'wording');
  prepareCells(question, 'solution');
  if (question.type !== 'MultipleChoice') return;
  fields(question)(
    'choices',
    wholeListOf((choice) => prepareCells(asSent<ContentRecord>(choice), 'content')),
  );
}

function prepareCells(record: ContentRecord, key: string) {
  if (record[key]) record[key] = fields(record)(key, (cells) => modifyCellsInPlace(cells));
}
