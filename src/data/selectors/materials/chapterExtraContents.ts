import { sortBy } from 'es-toolkit';
import { weakMapMemoize } from 'reselect';
import { invariant } from '@/common/invariant';
import { addStudentGroups } from '@/model/materials/extraContentClasses';
import { createResourceJoiner } from '../../resources/createResourceJoiner';
import { createResourceWrapper } from '../../resources/createResourceWrapper';
import { getOrganizationStudentGroupsResource } from '../studentGroups';

/** Materials and announcements of one syllabus. */
export const getSyllabusExtraContentsResourceSelector = weakMapMemoize((syllabusId: string) =>
  createResourceWrapper(
    'syllabusExtraContents',
    { syllabusId },
    (state) => state.syllabusExtraContentsResource[syllabusId],
  ),
);

const getChapterExtraContentsResourceSelector = weakMapMemoize((syllabusId: string, chapterId: string) =>
  createResourceWrapper(
    'chapterExtraContents',
    { syllabusId, chapterId },
    (state) => state.chapterExtraContents[syllabusId]?.[chapterId],
  ),
);

/** The posts of a chapter, each with its classes, for teachers and coordinators. The latest change comes first. */
export const getTeacherChapterExtraContentsWithStudentGroupsResourceSelector = weakMapMemoize(
  (syllabusId: string, chapterId: string) =>
    createResourceJoiner(
      'chapterExtraContentsWithStudentGroups',
      { syllabusId, chapterId },
      [getChapterExtraContentsResourceSelector(syllabusId, chapterId), getOrganizationStudentGroupsResource],
      (extraContents, groupsById, user) => {
        invariant(
          !user.isStudent(),
          'getTeacherChapterExtraContentsWithStudentGroupsResourceSelector is not used by students',
        );
        const joined = extraContents.map((extraContent) => addStudentGroups(extraContent, groupsById));
        return sortBy(joined, [({ updatedAt }) => -Number(updatedAt)]);
      },
    ),
);

/** One post of a chapter. Without data when the chapter's list lacks the post. */
export const getExtraContentResourceSelector = weakMapMemoize(
  (syllabusId: string, chapterId: string, extraContentId: string) =>
    createResourceJoiner(
      'extraContent',
      { syllabusId, chapterId, extraContentId },
      [getTeacherChapterExtraContentsWithStudentGroupsResourceSelector(syllabusId, chapterId)],
      (extraContents) => extraContents.find(({ id }) => id === extraContentId),
    ),
);
