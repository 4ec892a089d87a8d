import type { Cell } from '@/model/records/chapter';
import type { QuestionType } from '@/model/records/exercise';
import { Choice } from './Choice';
import { loadModel, type ModelConstructor, type ModelField, modelWith } from './Model';

interface QuestionFields {
  questionId: string;
  solution: Cell[];
  type: QuestionType;
  wording: Cell[];
}

interface MultipleChoiceFields extends QuestionFields {
  type: 'MultipleChoice';
  correctChoiceId: string | null;
  choices: Choice[];
}

interface EssayFields extends QuestionFields {
  type: 'Essay';
}

interface DrawingFields extends QuestionFields {
  type: 'Drawing';
  drawingBackgroundImage: string | null;
}

interface QuestionClass<Fields extends QuestionFields> {
  readonly fields: readonly ModelField[];
  new (record?: Partial<Fields>): Question & Fields;
  load(record: object): ExerciseQuestion;
}

/** Tell the kinds apart by `type`. A kind newer than this app loads with the common fields only. */
export type ExerciseQuestion = MultipleChoiceQuestion | EssayQuestion | DrawingQuestion;

// This type leaves out the `load` of `Model`, which always makes the class that it is called on. `Question.load` makes
// the class that suits the record.
const QuestionModel: ModelConstructor<QuestionFields> = modelWith<QuestionFields>();

export class Question extends QuestionModel {
  static readonly fields: readonly ModelField[] = [
    { name: 'questionId' },
    { name: 'solution', type: 'array', default: () => [] },
    { name: 'type' },
    { name: 'wording', type: 'array', default: () => [] },
  ];

  /** The record alone decides the class, whichever question class this is called on. */
  static load(record: { type?: unknown }): ExerciseQuestion {
    switch (record.type) {
      case 'MultipleChoice':
        return loadModel(MultipleChoiceQuestion, record);
      case 'Drawing':
        return loadModel(DrawingQuestion, record);
      case 'Essay':
        return loadModel(EssayQuestion, record);
      default:
        return loadModel(Question, record) as ExerciseQuestion;
    }
  }
}

export class MultipleChoiceQuestion extends (Question as QuestionClass<MultipleChoiceFields>) {
  static override readonly fields: readonly ModelField[] = [
    ...Question.fields,
    { name: 'correctChoiceId' },
    { name: 'choices', type: 'array', model: Choice, default: () => [] },
  ];
}

export class EssayQuestion extends (Question as QuestionClass<EssayFields>) {
  static override readonly fields = Question.fields;
}

export class DrawingQuestion extends (Question as QuestionClass<DrawingFields>) {
  static override readonly fields: readonly ModelField[] = [...Question.fields, { name: 'drawingBackgroundImage' }];
}
