import { createContext, type ReactNode, useContext, useState } from 'react';
import { areObjectsShallowEqual } from '@/common/utils';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { boxTypesConstants } from '../cells/BoxTypeContext';

type BoxType = keyof typeof boxTypesConstants;
type IsOffered = (exerciseId: string, questionId: string) => boolean;

/** What the screen of a chapter tells the exercises on its pages. */
export interface ChapterExercises {
  chapterId: string;
  collectionId: string;
  syllabusId?: string;
  canAnswerExercise: boolean;
  /** False in older chapters: their pages open all solutions at once, and take no answers. */
  has2020Features: boolean;
  /** All exercises inside the pages, in their order. */
  cardExercises: ExerciseV2[];
  questionIdsDisplayingSolutions: ReadonlySet<string>;
  onQuestionSolutionDisplayToggle(
    questionId: string,
    questionIndex: number,
    exerciseId: string,
    exerciseIndex?: number,
  ): void;
  /** Whether a question offers its solution. In some places it does so only once the class has finished the chapter. */
  showCheckSolutionButton(isOnlyAfterCheckout: boolean): IsOffered;
  /** The note beside that offer, or in its place. */
  getSolutionInfoText(exerciseId: string, questionId: string, boxType?: BoxType | null): string | null | undefined;
}

const ChapterExerciseContext = createContext<ChapterExercises | undefined>(undefined);

/** Undefined outside of a chapter. */
export const useChapterExercises = () => useContext(ChapterExerciseContext);

export function ChapterExerciseContextProvider({ children, ...given }: ChapterExercises & { children: ReactNode }) {
  // Stays the same record while nothing in it changes, or every exercise of the page would be drawn again.
  const [record, setRecord] = useState<ChapterExercises>(given);
  if (!areObjectsShallowEqual(record, given)) setRecord(given);
  return <ChapterExerciseContext value={record}>{children}</ChapterExerciseContext>;
}
