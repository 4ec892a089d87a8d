import { isExerciseNew } from '@/model/answers/isExerciseNew';
import { Chapter, type ChapterRecord } from '@/model/models/Chapter';
import {
  type AnchorBase,
  type ContentRecord,
  modifyCellInPlace,
  modifyCellsInPlace,
  modifyExerciseCellsInPlace,
} from './cellPreparation';
import { asSent, fields, listOf, optional } from './readers';

const exerciseLists = [
  'proposedExercises',
  'classroomExercises',
  'examExercises',
  'exclusiveExercises',
  'hiddenExercises',
];

export const chapterAdapter = {
  /** Prepares the chapter where it stands: see `modifyCellsInPlace`. Its keys are in camel case already. */
  fromRemote(json: unknown): Chapter {
    const chapter = asSent<ChapterRecord>(json);
    const read = fields(json);
    for (const card of read('cards', listOf(asSent<ContentRecord>))) {
      for (const box of fields(card)('boxes', listOf(asSent<ContentRecord>))) {
        const anchorBase = toAnchorBase(chapter.versionId, card.id, box.id);
        fields(box)('cells', (cells) => modifyCellsInPlace(cells, anchorBase));
      }
    }
    for (const list of exerciseLists) {
      for (const exercise of read(list, optional(listOf(modifyExerciseCellsInPlace))) ?? []) {
        exercise.exclusive = list === 'exclusiveExercises';
        exercise.hidden = list === 'hiddenExercises';
        exercise.isNew = isExerciseNew(exercise);
      }
    }
    return Chapter.load(chapter);
  },

  _modifyCellsInPlace: modifyCellsInPlace,
  _modifyCellInPlace: modifyCellInPlace,
};

function toAnchorBase(
  chapterVersionId?: string,
  cardId?: string | null,
  boxId?: string | null,
): AnchorBase | undefined {
  return chapterVersionId && cardId && boxId ? { chapterVersionId, cardId, boxId } : undefined;
}
