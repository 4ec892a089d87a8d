import { omit } from 'es-toolkit';
import type { TagData } from '@/model/records/tags';
import { isSchoolYearTag } from './tagUtils';

/** Tags under the name of their kind. */
export type TagCombination = Readonly<Record<string, readonly TagData[]>>;

/** The names of all tags but the school year. */
export function getTagCombinationGroupName(combination: TagCombination) {
  const tags = Object.values(omit(combination, ['Ano'])).flat();
  return tags.map(({ name }) => name).join(' ');
}

/** Sorts the given list itself, not a copy. */
export function sortTagCombinationSelectionsByName<S extends { tagCombinationByKindName: TagCombination }>(
  selections: S[],
) {
  const nameOf = ({ tagCombinationByKindName }: S) => getTagCombinationGroupName(tagCombinationByKindName);
  return selections.sort((one, other) => nameOf(one).localeCompare(nameOf(other)));
}

export function generateTestIdFromTagCombinations(combination: TagCombination) {
  const firstTags = Object.values(combination).flatMap(([tag]) => tag ?? []);
  const other = firstTags.find((tag) => !isSchoolYearTag(tag));
  return `${combination.Ano?.[0]?.id ?? ''}-${other?.id ?? ''}`;
}
