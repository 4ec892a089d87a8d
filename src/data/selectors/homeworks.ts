import { pickBy } from 'es-toolkit';
import { weakMapMemoize } from 'reselect';
import { keyById } from '@/common/keyById';
import { getFilteredActivitiesGivenFilterKey } from '@/model/activities/homeworkFilters';
import { joinTagsAndStudentGroups } from '@/model/activities/joinTagsAndStudentGroup';
import { isDraft, isHomework } from '@/model/activities/kinds';
import type { Activity } from '@/model/records/activity';
import type { SyllabusInterval } from '@/model/records/syllabus';
import { tellApart } from '@/model/studentGroups/studentGroupUtils';
import { createResourceJoiner } from '../resources/createResourceJoiner';
import { getActivitiesResourceSelector } from './activities';
import { getOrganizationStudentGroupsResource } from './studentGroups';
import { getSyllabusStudentGroups } from './syllabusStudentGroups';
import { getTagsResource } from './tags';

/** The homework among the activities. `chapterId` is only set if the homework is about a single chapter. */
export const pickHomeworks = (activities: readonly Activity[]) =>
  activities.filter(isHomework).map((homework) => ({
    ...homework,
    chapterId: homework.chapterIds.length === 1 ? homework.chapterIds[0] : undefined,
  }));

/** The homework of an interval, keyed by id. */
export const getHomeworksResourceSelector = weakMapMemoize((syllabusInterval: SyllabusInterval) =>
  createResourceJoiner(
    'getHomeworksResource',
    { syllabusInterval },
    [getActivitiesResourceSelector(syllabusInterval)],
    (activitiesById) => keyById(pickHomeworks(Object.values(activitiesById))),
  ),
);

export const getHomeworkResourceSelector = weakMapMemoize((syllabusInterval: SyllabusInterval, homeworkId: string) =>
  createResourceJoiner(
    'getHomeworkResource',
    { syllabusInterval, homeworkId },
    [getHomeworksResourceSelector(syllabusInterval)],
    (homeworksById) => homeworksById[homeworkId],
  ),
);

export const getChapterHomeworksResourceSelector = weakMapMemoize(
  (syllabusInterval: SyllabusInterval, chapterId: string) =>
    createResourceJoiner(
      'getChapterHomeworksResource',
      { syllabusInterval, chapterId },
      [getHomeworksResourceSelector(syllabusInterval)],
      (homeworksById) => pickBy(homeworksById, (homework) => homework.chapterId === chapterId),
    ),
);

export const getFilteredHomeworksResourceSelector = weakMapMemoize(
  (syllabusInterval: SyllabusInterval, selectedFilterKey?: string | null) =>
    createResourceJoiner(
      'getFilteredHomeworksResource',
      { syllabusInterval, selectedFilterKey },
      [getHomeworksResourceSelector(syllabusInterval)],
      (homeworksById) => getFilteredActivitiesGivenFilterKey(homeworksById, selectedFilterKey),
    ),
);

export const getHomeworksWithTagsAndStudentGroupResourceSelector = weakMapMemoize(
  (syllabusInterval: SyllabusInterval) =>
    createResourceJoiner(
      'getHomeworksWithTagsAndStudentGroupResource',
      { syllabusInterval },
      [getHomeworksResourceSelector(syllabusInterval), getTagsResource, getOrganizationStudentGroupsResource],
      (homeworksById, tagsById, groupsById) =>
        keyById(joinTagsAndStudentGroups(Object.values(homeworksById), tagsById, groupsById, syllabusInterval)),
    ),
);

export const getSyllabusHomeworksResourceSelector = weakMapMemoize(
  (syllabusInterval: SyllabusInterval, syllabusId: string) =>
    createResourceJoiner(
      'getSyllabusHomeworksResource',
      { syllabusInterval, syllabusId },
      [getHomeworksWithTagsAndStudentGroupResourceSelector(syllabusInterval)],
      (homeworksById) => Object.values(homeworksById).filter((homework) => homework.syllabusId === syllabusId),
    ),
);

/**
 * Without drafts. Homework of an unknown class has the key "". This is a `Map`, because a plain object would put names
 * that are numbers, such as "101", before all others.
 */
export const getSyllabusHomeworksByStudentGroupNameResourceSelector = weakMapMemoize(
  (syllabusInterval: SyllabusInterval, syllabusId: string) =>
    createResourceJoiner(
      'getSyllabusHomeworksByStudentGroupNameResource',
      { syllabusInterval, syllabusId },
      [getSyllabusHomeworksResourceSelector(syllabusInterval, syllabusId), getSyllabusStudentGroups(syllabusId)],
      (homeworks, groups) => {
        const names = new Map(tellApart(groups).map(({ id, name }) => [id, name]));
        const byName = new Map<string, typeof homeworks>();
        for (const homework of homeworks.filter((one) => !isDraft(one))) {
          const name = names.get(homework.studentGroupId ?? '') ?? homework.studentGroup?.name ?? '';
          byName.set(name, [...(byName.get(name) ?? []), homework]);
        }
        return byName;
      },
    ),
);
