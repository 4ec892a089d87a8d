import { useState } from 'react';
import { selectHomeworkFilterKey } from '@/actions/activities/homeworkFilter';
import { requireRecord } from '@/common/invariant';
import {
  getStudentWithDeliveriesBySyllabusIdResourceSelector,
  getStudentWithHomeworksBySyllabusIdResourceSelector,
} from '@/data/selectors/deliveriesBySyllabus';
import { getIntervalSyllabiResourceWithTagsSelector } from '@/data/selectors/syllabi';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import type { ScreenNavigator } from '@/kit/navigation';
import { getHomeworkFilter } from '@/model/activities/homeworkFilters';
import { getStudentSyllabi } from '@/model/syllabi/filters';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { CoordinatorStudentSyllabusOverview } from './CoordinatorStudentSyllabusOverview';

interface CoordinatorStudentSyllabusOverviewSceneProps {
  membershipId: string;
  /** The syllabus that shows first. */
  syllabusId: string;
  navigator: ScreenNavigator;
}

/** The ended homework of one student, one syllabus at a time. */
export function CoordinatorStudentSyllabusOverviewScene({
  membershipId,
  syllabusId,
  navigator,
}: CoordinatorStudentSyllabusOverviewSceneProps) {
  const dispatch = useAppDispatch();
  const interval = requireRecord(useAppSelector(getSelectedSyllabusInterval), 'No syllabus interval is selected');
  const filter = getHomeworkFilter(useAppSelector((state) => state.selectedHomeworkFilterKey));
  const resources = {
    given: useAppSelector(getStudentWithHomeworksBySyllabusIdResourceSelector(interval, filter.key, membershipId)),
    student: useAppSelector(getStudentWithDeliveriesBySyllabusIdResourceSelector(interval, filter.key, membershipId)),
    syllabi: useAppSelector(getIntervalSyllabiResourceWithTagsSelector(interval.displayName)),
  };
  const [selectedSyllabusId, selectSyllabus] = useState(syllabusId);
  const close = () => navigator.pop();
  return (
    <ResourceDependency leave="back" resources={resources}>
      {({ given, isRefreshing, requestRefresh, ...data }) => {
        const student = requireRecord(data.student, 'The student has left');
        const syllabi = getStudentSyllabi(data.syllabi, student).sort((one, other) =>
          one.title.localeCompare(other.title),
        );
        return (
          <CoordinatorStudentSyllabusOverview
            filter={filter}
            homeworks={given?.homeworks.get(selectedSyllabusId)}
            isRefreshing={isRefreshing}
            onBack={close}
            onHomeworkPress={(activityId) =>
              navigator.present({ screen: 'ActivityStudentReport', props: { activityId, memberId: membershipId } })
            }
            onRefresh={requestRefresh}
            onSelectFilter={(key) => dispatch(selectHomeworkFilterKey(key))}
            onSelectSyllabus={selectSyllabus}
            student={student}
            syllabi={syllabi}
            syllabus={requireRecord(
              syllabi.find(({ id }) => id === selectedSyllabusId),
              'The student has left the syllabus',
            )}
          />
        );
      }}
    </ResourceDependency>
  );
}
