import type { Cell } from '@/model/records/chapter';

/** A box as plain data: its methods may be missing. */
export type ContentBoxRecord = Pick<ContentBox, 'id' | 'type'> & Partial<ContentBox>;

export class ContentBox {
  id: string;
  type: string;
  /** Shown with the name of the box type. */
  nameComplement?: string | null;
  title?: string | null;
  description?: string | null;
  cells: Cell[];

  static load(record: ContentBoxRecord) {
    return new ContentBox(record);
  }

  constructor(record: ContentBoxRecord) {
    this.id = record.id;
    this.type = record.type;
    this.nameComplement = record.nameComplement;
    this.title = record.title;
    this.description = record.description;
    this.cells = record.cells || [];
  }

  boxHasSpecialHeader() {
    return this.type === 'learning_expectation' || this.type === 'chapter_summary';
  }

  boxHasExerciseCell() {
    return this.cells.some((cell) => cell.type === 'ExerciseCell');
  }
}
