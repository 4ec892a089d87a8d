import { weakMapMemoize } from 'reselect';
import { keyById } from '@/common/keyById';
import type { StudentGroup } from '@/model/records/studentGroup';
import type { SyllabusInterval } from '@/model/records/syllabus';
import type { TagsById } from '@/model/tags/tagUtils';
import { createResourceJoiner } from '../resources/createResourceJoiner';
import { createResourceWrapper } from '../resources/createResourceWrapper';
import { getTagsResource } from './tags';

/** Whether a class still exists: the tags of a deleted one are gone. */
const isNonDeletedStudentGroup =
  (tagsById: TagsById) =>
  ({ tagIds }: StudentGroup) =>
    tagIds.every((id) => id in tagsById);

const nonDeletedById = (groups: StudentGroup[], tagsById: TagsById) =>
  keyById(groups.filter(isNonDeletedStudentGroup(tagsById)));

const getAvailableStudentGroupsResource = createResourceWrapper(
  'availableStudentGroupsResource',
  {},
  (state) => state.availableStudentGroupsResource,
);

const joinAvailable = (name: string, special: boolean) =>
  createResourceJoiner(name, {}, [getAvailableStudentGroupsResource, getTagsResource], (groups, tagsById) =>
    groups.filter(({ isSpecialGroup }) => isSpecialGroup === special).filter(isNonDeletedStudentGroup(tagsById)),
  );

/** The classes that a student may join. */
export const getAvailableMainStudentGroupsResource = joinAvailable(
  'getNonDeletedAvailableMainStudentGroupsResource',
  false,
);
export const getAvailableSpecialStudentGroupsResource = joinAvailable(
  'getNonDeletedAvailableSpecialStudentGroupsResource',
  true,
);

export const getSignupAvailableStudentGroupsResource = createResourceJoiner(
  'getNonDeletedSignupAvailableStudentGroupsResource',
  {},
  [
    createResourceWrapper(
      'signupAvailableStudentGroupsResource',
      {},
      (state) => state.signupAvailableStudentGroupsResource,
    ),
    getTagsResource,
  ],
  (groups, tagsById) => groups.filter(isNonDeletedStudentGroup(tagsById)),
);

/** The classes that the user has joined, keyed by id. */
export const getJoinedStudentGroupsResource = createResourceJoiner(
  'getNonDeletedJoinedStudentGroupsResource',
  {},
  [
    createResourceWrapper('joinedStudentGroupsResource', {}, (state) => state.joinedStudentGroupsResource),
    getTagsResource,
  ],
  (groups, tagsById) => nonDeletedById(groups, tagsById),
);

/** The organisation's classes as the service sends them, deleted ones included. */
export const getStoredOrganizationStudentGroupsResource = createResourceWrapper(
  'organizationStudentGroupsResource',
  {},
  (state) => state.organizationStudentGroupsResource,
);

/** The organisation's classes, keyed by id, in the order in which the service lists them. */
export const getOrganizationStudentGroupsResource = createResourceJoiner(
  'getNonDeletedOrganizationStudentGroupsResource',
  {},
  [getStoredOrganizationStudentGroupsResource, getTagsResource],
  (groups, tagsById) => nonDeletedById(groups, tagsById),
);

export const getOrganizationStudentGroupsFromYearResource = weakMapMemoize((syllabusInterval: SyllabusInterval) =>
  createResourceJoiner(
    'getOrganizationStudentGroupsFromYearResource',
    { syllabusInterval },
    [getOrganizationStudentGroupsResource],
    (groupsById) =>
      keyById(Object.values(groupsById).filter(({ calendarYear }) => calendarYear === syllabusInterval.calendarYear)),
  ),
);
