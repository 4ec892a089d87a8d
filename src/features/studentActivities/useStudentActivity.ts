import { isNotNil } from 'es-toolkit';
import { getActivityInterval } from '@/data/selectors/listedActivity';
import {
  getStudentActivityResourceSelector,
  getStudentActivityWithPossiblyShuffledExercisesResourceSelector,
} from '@/data/selectors/studentActivities';
import { getSyllabusWithSubjectsResourceSelector } from '@/data/selectors/syllabus';
import { checkedResource } from '@/kit/gates/resourceSpecs';
import { useAppSelector } from '@/store/hooks';

/**
 * The student's activity and its syllabus, as resources for `ResourceDependency`. Some activities are shuffled: with
 * `isInOwnOrder` their exercises come in the order of this student.
 */
export function useStudentActivity(activityId: string, { isInOwnOrder = false } = {}) {
  const getActivityResource = isInOwnOrder
    ? getStudentActivityWithPossiblyShuffledExercisesResourceSelector
    : getStudentActivityResourceSelector;
  const activity = useAppSelector((state) => {
    const interval = getActivityInterval(state, activityId);
    return interval && getActivityResource(interval, activityId)(state);
  });
  const syllabusId = activity?.data?.syllabusId;
  const syllabus = useAppSelector((state) => syllabusId && getSyllabusWithSubjectsResourceSelector(syllabusId)(state));
  return {
    /** As far as they are known. */
    known: { activity: activity?.data, syllabus: (syllabus || undefined)?.data },
    resources: {
      activity: checkedResource(activity, isNotNil),
      syllabus: checkedResource(syllabus || null, isNotNil),
    },
  };
}
