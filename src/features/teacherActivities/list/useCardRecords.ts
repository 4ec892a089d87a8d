/*
 * Gathers what all cards of a list share into one memoized object. Hooks read the store, the
 * context and the features; the memo then builds the object from their results and keeps it until
 * one of them changes. The memo of the rows rests on this, since a new object here draws each
 * mounted row again.
 */
import { useContext, useMemo } from 'react';
import { getCollectionChapterDescriptionsByChapterId } from '@/data/selectors/collections';
import { SegmentContext } from '@/kit/contexts/SegmentContext';
import type { JoinedSyllabus, Syllabus, SyllabusInterval } from '@/model/records/syllabus';
import { getSyllabusChapterIds } from '@/model/syllabi/chapterPlans';
import { isSyllabusIntervalCurrent } from '@/model/syllabi/intervals';
import { getSyllabusColor } from '@/model/syllabi/presentation';
import { useAppSelector, useFeature, useGetState } from '@/store/hooks';
import { useIsSchoolChain } from '@/ui/studentGroups/useIsSchoolChain';
import type { CardRecords } from './TeacherActivityRow';

export type SyllabusOfList = Syllabus & Pick<JoinedSyllabus, 'mainSubject' | 'studentGroupsFromStudentGroupIds'>;

export function useCardRecords(
  interval: SyllabusInterval,
  syllabus: SyllabusOfList,
  membersById: CardRecords['membersById'],
): CardRecords {
  const getState = useGetState();
  const reader = useAppSelector(({ user }) => user);
  const segment = useContext(SegmentContext);
  // Worked out at each render but only a boolean, so the memo is renewed when the answer flips and
  // not whenever the time moves on.
  const isIntervalCurrent = isSyllabusIntervalCurrent(interval);
  const isClassroomScheduled = useFeature('classroom-homework-scheduling');
  const hasGradingTag = useFeature('fully-graded-activity-tag');
  const correctsUngraded = useFeature('ungraded-activity-correction');
  const isSchoolChain = useIsSchoolChain();
  const descriptionsById = useAppSelector((state) => getCollectionChapterDescriptionsByChapterId(state, syllabus));

  // Anything used inside has to be in the dependencies, and has to be stable there: an object made
  // anew at each render would undo the memo.
  return useMemo(() => {
    // Chapters are numbered from 1 in the order of the syllabus: the ids a, b, c give 1, 2, 3.
    const numbers = new Map(getSyllabusChapterIds(syllabus).map((id, index) => [id, index + 1]));
    const gradingTold = correctsUngraded ? 'always' : 'of graded ones';
    return {
      circumstances: { reader, segment, isIntervalCurrent, isClassroomScheduled },
      // Reads the store when called. A subscription to the connection would renew the records each
      // time it drops.
      isOnline: () => getState().connectionStatus.isOnline,
      // A chapter that is not in the syllabus gets number 0, which no listed one has, and a
      // missing description gives an empty title.
      getChapter: (id) => ({ title: descriptionsById?.[id]?.title ?? '', number: numbers.get(id) ?? 0 }),
      membersById,
      isSchoolChain,
      syllabusColor: getSyllabusColor(syllabus),
      tellsGrading: hasGradingTag ? gradingTold : 'never',
    };
  }, [
    correctsUngraded,
    descriptionsById,
    getState,
    hasGradingTag,
    isClassroomScheduled,
    isIntervalCurrent,
    isSchoolChain,
    membersById,
    reader,
    segment,
    syllabus,
  ]);
}
