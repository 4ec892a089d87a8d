import type { ExerciseQuestion } from '@/model/models/Question';

export type QuestionType = 'MultipleChoice' | 'Essay' | 'Drawing';

export interface ChapterAssociation {
  chapterId: string;
  collectionId: string;
}

/** The answer key of an exercise, which is fetched apart from it. */
export interface ExerciseSolution {
  id: string;
  questions: ExerciseQuestion[];
  chapterAssociations?: ChapterAssociation[] | null;
}

/** An exercise as the exercise search lists it. */
export interface ExerciseDescription {
  exerciseId: string;
  chapterId?: string | null;
  /** As the service sends it. */
  card: unknown;
  exclusive: boolean;
  isAuthorial: boolean;
  origin?: string | null;
  questions: { questionId: string; type: QuestionType }[];
}
