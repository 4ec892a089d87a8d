/*
 * Gives the skills of a single chapter as the store holds them, and the list of all skills turned
 * into an object by id.
 */
import { weakMapMemoize } from 'reselect';
import { keyById } from '@/common/keyById';
import { createResourceJoiner } from '../resources/createResourceJoiner';
import { createResourceWrapper } from '../resources/createResourceWrapper';

/**
 * The array of ids is compared by reference: pass the same array again, or a new selector is made.
 */
export const getBnccSkillsResourceSelector = weakMapMemoize((chapterId: string, bnccSkillIds: string[]) =>
  createResourceWrapper(
    'bnccSkillsResource',
    { chapterId, bnccSkillIds },
    (state) => state.bnccSkillsResource[chapterId],
  ),
);

export const getAllBnccSkillsByIdResource = createResourceJoiner(
  'getAllBnccSkillsByIdResource',
  {},
  [createResourceWrapper('allBnccSkillsResource', {}, (state) => state.allBnccSkillsResource)],
  (skills) => keyById(skills),
);
