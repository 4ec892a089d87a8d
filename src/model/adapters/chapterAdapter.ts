import { isExerciseNew } from '@/model/answers/isExerciseNew';
import { Chapter, type ChapterRecord } from '@/model/models/Chapter';
import {
  type AnchorBase,
  type ContentRecord,
  modifyCellInPlace,
  modifyCellsInPlace,
  modifyExerciseCellsInPlace,
} from './cellPreparation';
import { asSent, fields, listOf, optional, text } from './readers';

const exerciseLists = [
  'proposedExercises',
  'classroomExercises',
  'examExercises',
  'exclusiveExercises',
  'hiddenExercises',
];

export const chapterAdapter = {
  /**
   * Changes the given record itself, and leaves out cells and exercises that cannot be read: see `modifyCellsInPlace`.
   * Its keys are in camel case already.
   */
  fromRemote(json: unknown): Chapter {
    const chapter = asSent<ContentRecord>(json);
    const { versionId } = asSent<ChapterRecord>(json);
    const read = fields(chapter);
    const readBox = (box: ContentRecord, cardId?: string | null) => {
      const anchorBase = toAnchorBase(versionId, cardId, box.id);
      box.title = fields(box)('title', optional(text));
      box.cells = fields(box)('cells', (cells) => modifyCellsInPlace(cells, anchorBase));
      return box;
    };
    chapter.cards = read(
      'cards',
      listOf((json) => {
        const card = asSent<ContentRecord>(json);
        card.title = fields(card)('title', optional(text));
        // An empty page stays: the chapter's `cardDivisions` count the pages.
        const readBoxes = optional(listOf((box) => readBox(asSent(box), card.id)));
        card.boxes = fields(card)('boxes', readBoxes) ?? [];
        return card;
      }),
    );
    for (const list of exerciseLists) {
      const exercises = read(list, optional(listOf(modifyExerciseCellsInPlace)));
      if (!exercises) continue;
      chapter[list] = exercises;
      for (const exercise of exercises) {
        exercise.exclusive = list === 'exclusiveExercises';
        exercise.hidden = list === 'hiddenExercises';
        exercise.isNew = isExerciseNew(exercise);
      }
    }
    return Chapter.load(asSent<ChapterRecord>(chapter));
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
