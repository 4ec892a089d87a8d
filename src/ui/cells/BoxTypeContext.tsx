import { createContext, type ReactNode, useMemo } from 'react';
import { BoxColors } from '@/common/styles/colors';
import { activeLearningActivityBoxes, exerciseBoxes } from '@/model/chapters/specialContents';
import type { Cell } from '@/model/records/chapter';

export const boxTypesConstants = { practice: 'practice', exercise: 'exercise' } as const;

interface BoxTypeInfo {
  /** Null in a box that has no colours for its exercises. */
  boxType?: keyof typeof boxTypesConstants | null;
  mainColor?: string;
  lightColor?: string;
  /** What analytics calls the place of the box's exercises. */
  accessedFrom?: string;
  /** The exercises that stand in it, in their order. */
  exerciseIds?: string[];
}

const none: BoxTypeInfo = { boxType: null };
const exercise: BoxTypeInfo = {
  boxType: boxTypesConstants.exercise,
  mainColor: BoxColors.EXERCISE_GREEN,
  lightColor: BoxColors.EXERCISE_LIGHT_GREEN,
};
const practice: BoxTypeInfo = {
  boxType: boxTypesConstants.practice,
  mainColor: BoxColors.MAIN_BLUE,
  lightColor: BoxColors.MAIN_LIGHT_BLUE,
  accessedFrom: 'Practice',
};
const rowsOf = (types: string[], info: BoxTypeInfo) => types.map((type) => [type, info] as const);
/** Keyed by the type of the box, as the school sends it. */
const infos = new Map([
  ...rowsOf(activeLearningActivityBoxes, { ...none, accessedFrom: 'Active Learning Activity' }),
  ...rowsOf(['exploring'], { ...exercise, accessedFrom: 'Active Learning Activity' }),
  ...rowsOf(exerciseBoxes, { ...exercise, accessedFrom: 'Content Exercise' }),
  ...rowsOf(['practice_exercises'], practice),
]);

/** For the questions in a box: which kind of box it is, and its colours. Empty outside of a box. */
export const BoxTypeContext = createContext<BoxTypeInfo>({});

interface ProviderProps {
  boxType: string;
  cells?: readonly Cell[];
  children: ReactNode;
}

export function BoxTypeContextProvider({ boxType, cells, children }: ProviderProps) {
  const info = useMemo(() => {
    const exerciseIds = cells?.flatMap((cell) => (cell.type === 'ExerciseCell' && cell.exercise?.id) || []);
    return { ...(infos.get(boxType) ?? none), exerciseIds };
  }, [boxType, cells]);
  return <BoxTypeContext value={info}>{children}</BoxTypeContext>;
}
