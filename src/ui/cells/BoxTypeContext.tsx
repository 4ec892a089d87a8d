import { createContext, type ReactNode } from 'react';
import { exerciseBoxes } from '@/common/constants';
import { BoxColors } from '@/common/styles/colors';

export const boxTypesConstants = { practice: 'practice', exercise: 'exercise' } as const;

interface BoxTypeInfo {
  /** Null in a box that has no colours for its exercises. */
  boxType?: keyof typeof boxTypesConstants | null;
  mainColor?: string;
  lightColor?: string;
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
};
/** By the server's type. */
const infos = new Map([
  ...[...exerciseBoxes, 'exploring'].map((type) => [type, exercise] as const),
  ['practice_exercises', practice],
]);

/** For the questions in a box: which kind of box it is, and its colours. Empty outside of any. */
export const BoxTypeContext = createContext<BoxTypeInfo>({});

export const BoxTypeContextProvider = ({ boxType, children }: { boxType: string; children: ReactNode }) => (
  <BoxTypeContext value={infos.get(boxType) ?? none}>{children}</BoxTypeContext>
);
