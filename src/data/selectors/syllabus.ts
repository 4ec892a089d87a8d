import { weakMapMemoize } from 'reselect';
import {
  addKnownSubjects,
  addTags,
  addTagsAndStudentGroups,
  addTagsWithoutDeletedStudentGroups,
} from '@/model/syllabi/syllabusJoins';
import { createResourceJoiner } from '../resources/createResourceJoiner';
import { getOrganizationStudentGroupsResource } from './studentGroups';
import { getSubjectsResource, getSyllabiResource } from './syllabusResources';
import { getTagsResource } from './tags';

// The resources of this file have no data when the user has no syllabus with the given id.

export const getSyllabusResourceSelector = weakMapMemoize((syllabusId: string) =>
  createResourceJoiner(
    'getSyllabusResource',
    { syllabusId },
    [getSyllabiResource, getTagsResource, getOrganizationStudentGroupsResource],
    (syllabi, tagsById, groupsById) => {
      const syllabus = syllabi.find(({ id }) => id === syllabusId);
      return syllabus && addTagsWithoutDeletedStudentGroups(syllabus, tagsById, groupsById);
    },
  ),
);

export const getSyllabusWithSubjectsResourceSelector = weakMapMemoize((syllabusId: string) =>
  createResourceJoiner(
    'getSyllabusWithSubjectsResource',
    { syllabusId },
    [getSyllabusResourceSelector(syllabusId), getSubjectsResource],
    (syllabus, subjectsById) => syllabus && addKnownSubjects(syllabus, subjectsById),
  ),
);

// The three resources below list deleted classes in `joinedStudentGroups`, but not in `studentGroupIds`.

export const getSyllabusWithTagsResourceSelector = weakMapMemoize((syllabusId: string) =>
  createResourceJoiner(
    'getSyllabusWithTagsSelector',
    { syllabusId },
    [getSyllabusWithSubjectsResourceSelector(syllabusId), getTagsResource],
    (syllabus, tagsById) => syllabus && addTags(syllabus, tagsById),
  ),
);

export const getSyllabusWithStudentGroupsAndTagsResourceSelector = weakMapMemoize((syllabusId: string) =>
  createResourceJoiner(
    'getSyllabusWithStudentGroupsAndTagsSelector',
    { syllabusId },
    [getSyllabusWithSubjectsResourceSelector(syllabusId), getTagsResource, getOrganizationStudentGroupsResource],
    (syllabus, tagsById, groupsById) => syllabus && addTagsAndStudentGroups(syllabus, tagsById, groupsById),
  ),
);

export const getSyllabusWithSubjectsAndJoinedStudentGroupsResourceSelector = weakMapMemoize((syllabusId: string) =>
  createResourceJoiner(
    'getSyllabusWithSubjectsAndJoinedStudentGroupsResource',
    { syllabusId },
    [
      getSyllabusResourceSelector(syllabusId),
      getSubjectsResource,
      getTagsResource,
      getOrganizationStudentGroupsResource,
    ],
    (syllabus, subjectsById, tagsById, groupsById) =>
      syllabus && addTagsAndStudentGroups(addKnownSubjects(syllabus, subjectsById), tagsById, groupsById),
  ),
);
