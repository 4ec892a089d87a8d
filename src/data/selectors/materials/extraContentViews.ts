import { weakMapMemoize } from 'reselect';
import type { Member } from '@/model/records/people';
import { createResourceJoiner } from '../../resources/createResourceJoiner';
import { getStudentsResource } from '../members';
import { getExtraContentResourceSelector } from './chapterExtraContents';

export interface ViewOfStudent extends Member {
  viewedExtraContent: boolean;
}

/** Who of each class has seen a material. A class without any known student is left out. */
export const extraContentViewByStudentGroupIdResource = weakMapMemoize(
  (syllabusId: string, chapterId: string, extraContentId: string) =>
    createResourceJoiner(
      'extraContentViewByStudentGroupId',
      { syllabusId, chapterId, extraContentId },
      [getExtraContentResourceSelector(syllabusId, chapterId, extraContentId), getStudentsResource],
      (extraContent, students) => {
        const byGroup = new Map<string, ViewOfStudent[]>();
        const viewers = new Set(extraContent?.viewersMembershipIds);
        for (const student of students) {
          const viewed = { ...student, viewedExtraContent: viewers.has(student.membershipId) };
          for (const { id } of extraContent?.studentGroups ?? []) {
            if (student.studentGroupIds?.includes(id)) byGroup.set(id, [...(byGroup.get(id) ?? []), viewed]);
          }
        }
        return byGroup;
      },
    ),
);
