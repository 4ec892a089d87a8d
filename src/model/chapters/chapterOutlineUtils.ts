import { pluralize } from '@/common/stringUtils';
import { titlePrefix } from './cardNames';
import { BOXES } from './contentBoxTypes';
import type { SectionItem, SpecialContentItem } from './divisionOutline';
import { exerciseBoxes } from './specialContents';

type SecondaryTitle = SpecialContentItem & { namePrefix?: string };

const groups = [BOXES.activities, BOXES.thinkingRoutine, BOXES.exercisesV2];
const prefixes: ReadonlyMap<string, string> = new Map([
  ...Object.entries(titlePrefix),
  ...groups.flatMap((group) => Object.entries(group).map(([type, { name }]) => [type, name] as const)),
]);

/** What the titles of a kind of page or box begin with. */
export const getTitlePrefix = (type?: string | null): string | undefined => prefixes.get(type ?? '');

export const getItemSecondaryTitlesWithPrefix = (page?: Partial<SectionItem>): SecondaryTitle[] =>
  (page?.secondLevelSectionItems ?? []).map((item) => ({ ...item, namePrefix: getTitlePrefix(item.type) }));

export function generateTitlePrefix({ namePrefix, title }: Pick<SecondaryTitle, 'namePrefix' | 'title'>): string {
  if (!namePrefix) return '';
  return title ? `${namePrefix}: ` : namePrefix;
}

export const isItemAnExerciseBox = ({ type }: Pick<SecondaryTitle, 'type'>): boolean => exerciseBoxes.includes(type);

export function getPracticeSubtitle(amountOfExercises: number, isStudent: boolean): string {
  if (!(amountOfExercises > 0)) return '';
  const questions = pluralize(amountOfExercises, 'questão', 'questões');
  const purpose = isStudent ? 'para você treinar' : 'com resolução para a turma treinar';
  return `${amountOfExercises} ${questions} ${purpose}`;
}
