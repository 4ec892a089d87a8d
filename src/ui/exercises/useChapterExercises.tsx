import { createContext, type ReactNode, useContext, useState } from 'react';
import { areObjectsShallowEqual } from '@/common/utils';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { boxTypesConstants } from '../cells/BoxTypeContext';

type BoxType = keyof typeof boxTypesConstants;
type IsOffered = (exerciseId: string, questionId: string) => boolean;

/** What the exercises of a page know of their chapter. Only its screen can tell. */
export interface ChapterExercises {
  chapterId: string;
  collectionId: string;
  syllabusId?: string;
  canAnswerExercise: boolean;
  /** Older chapters open the solutions of a whole page at once, and take answers to simple exercises only. */
  has2020Features: boolean;
  /** All that stand inside the pages, in their order. */
  cardExercises: ExerciseV2[];
  questionIdsDisplayingSolutions: ReadonlySet<string>;
  onQuestionSolutionDisplayToggle(
    questionId: string,
    questionIndex: number,
    exerciseId: string,
    exerciseIndex?: number,
  ): void;
  /** Whether a question offers its solution; some places hold solutions back until the teacher has ended the chapter. */
  showCheckSolutionButton(isOnlyAfterCheckout: boolean): IsOffered;
  /** The note beside that offer, or in its place. */
  getSolutionInfoText(exerciseId: string, questionId: string, boxType?: BoxType | null): string | null | undefined;
}

const ChapterExerciseContext = createContext<ChapterExercises | undefined>(undefined);

/** Undefined outside of a chapter. */
export const useChapterExercises = () => useContext(ChapterExerciseContext);

export function ChapterExerciseContextProvider({ children, ...given }: ChapterExercises & { children: ReactNode }) {
  // The same record while nothing in it changes: every exercise of the page reads it.
  const [record, setRecord] = useState<ChapterExercises>(given);
  if (!areObjectsShallowEqual(record, given)) setRecord(given);
  return <ChapterExerciseContext value={record}>{children}</ChapterExerciseContext>;
}
