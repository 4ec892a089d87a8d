import { weakMapMemoize } from 'reselect';
import type { TeacherExtraContent } from '@/model/materials/extraContentClasses';
import { getSyllabusChapterIds } from '@/model/syllabi/chapterPlans';
import type { AppState } from '@/store/appReducer';
import { createResourceJoiner, createResourceListJoiner } from '../../resources/createResourceJoiner';
import { getSyllabiResource } from '../syllabusResources';
import { getTeacherChapterExtraContentsWithStudentGroupsResourceSelector } from './chapterExtraContents';

/** A teacher's posts for a chapter in one calendar year: syllabus after syllabus, in each the latest change first. */
export const getOwnExtraContentsOfYear = weakMapMemoize((membershipId: string, chapterId: string, year: number) => {
  const params = { membershipId, chapterId, year };
  const getSyllabusIds = createResourceJoiner(
    'getSyllabusIdsForTeacherAndYear',
    params,
    [getSyllabiResource],
    (syllabi) =>
      syllabi
        .filter((syllabus) => syllabus.year === year && syllabus.teachersMembershipIds.includes(membershipId))
        .filter((syllabus) => getSyllabusChapterIds(syllabus).includes(chapterId))
        .map(({ id }) => id),
  );
  const name = 'getChapterExtraContentsForTeacherAndYear';
  const getNothingYet = createResourceJoiner(name, params, [getSyllabusIds], (): TeacherExtraContent[] => []);
  const getLists = weakMapMemoize((...syllabusIds: string[]) =>
    createResourceListJoiner(
      name,
      params,
      syllabusIds.map((id) => getTeacherChapterExtraContentsWithStudentGroupsResourceSelector(id, chapterId)),
      (lists) => lists.flat().filter(({ teachersMembershipId }) => teachersMembershipId === membershipId),
    ),
  );
  return (state: AppState) => {
    const { data: syllabusIds } = getSyllabusIds(state);
    return syllabusIds ? getLists(...syllabusIds)(state) : getNothingYet(state);
  };
});
