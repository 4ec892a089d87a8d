/*
 * Lists the fields of an option for `Model` to fill: content that is missing or null becomes a new
 * empty array.
 */
import type { Cell } from '@/model/records/chapter';
import { type ModelField, modelWith } from './Model';

interface ChoiceFields {
  id: string;
  content: Cell[];
}

/** One option of a multiple-choice question. */
export class Choice extends modelWith<ChoiceFields>() {
  static override readonly fields: readonly ModelField[] = [
    { name: 'id' },
    { name: 'content', type: 'array', default: () => [] },
  ];
}
