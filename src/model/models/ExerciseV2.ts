/*
 * Describes an exercise twice: an interface gives the fields their types, and a list gives `Model`
 * their names and defaults at run time. The compiler doesn't compare the two, so a field must be
 * added to both. `load` also builds the questions through `Question`, whereas `new` expects them
 * built already.
 */
import type { Cell } from '@/model/records/chapter';
import type { ChapterAssociation } from '@/model/records/exercise';
import { type ModelField, modelWith } from './Model';
import { type ExerciseQuestion, Question } from './Question';

interface ExerciseFields {
  exerciseId: string;
  /** Key of the author's user: a teacher's own exercises carry the teacher's `userKey`. */
  authorKey: string | null;
  card: unknown;
  /** Null where a teacher's own exercise names its chapters in `chapterAssociations` instead. */
  chapterId: string | null;
  /**
   * Has no default, so it is null when absent, unlike `context` and `questions`, which become
   * empty arrays.
   */
  chapterAssociations: ChapterAssociation[] | null;
  classifications: unknown;
  context: Cell[];
  copiedFrom: unknown;
  /**
   * Stays a text after loading, since its entry in the list isn't of type "date".
   */
  createdAt: string | null;
  editability: string | null;
  exclusive: boolean | null;
  hidden: boolean | null;
  isAdaptationOfOriginal: boolean | null;
  isAuthorial: boolean;
  isNew: boolean | null;
  origin: string | null;
  questions: ExerciseQuestion[];
  syllabusId: string | null;
  thinkingRoutine: string | null;
  updatedAt: string | null;
  year: string | number | null;
}

export class ExerciseV2 extends modelWith<ExerciseFields>() {
  static override readonly fields: readonly ModelField[] = [
    { name: 'exerciseId' },
    { name: 'authorKey' },
    { name: 'card' },
    { name: 'chapterId' },
    { name: 'chapterAssociations', type: 'array' },
    { name: 'classifications' },
    { name: 'context', type: 'array', default: () => [] },
    { name: 'copiedFrom' },
    { name: 'createdAt' },
    { name: 'editability' },
    { name: 'exclusive' },
    { name: 'hidden' },
    { name: 'isAdaptationOfOriginal' },
    { name: 'isAuthorial', type: 'bool', default: () => false },
    { name: 'isNew' },
    { name: 'origin' },
    { name: 'questions', type: 'array', model: Question, default: () => [] },
    { name: 'syllabusId' },
    { name: 'thinkingRoutine' },
    { name: 'updatedAt' },
    { name: 'year' },
  ];

  /**
   * Lives on the prototype, so spreading or serialising an exercise leaves it out.
   */
  get id() {
    return this.exerciseId;
  }

  /**
   * Declaring `id` in `fields` would make the constructor assign it and throw here. An undeclared
   * `id` in a record is just dropped.
   */
  set id(_: string) {
    throw new Error("Can't set id, it is a computed property!");
  }

  get allQuestionIds() {
    return this.questions.map((question) => question.questionId);
  }
}
