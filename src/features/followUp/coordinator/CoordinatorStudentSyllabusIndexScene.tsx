import { useState } from 'react';
import { selectHomeworkFilterKey } from '@/actions/activities/homeworkFilter';
import { requireRecord } from '@/common/invariant';
import { track } from '@/common/reports/track';
import { getStudentWithDeliveriesBySyllabusIdResourceSelector } from '@/data/selectors/deliveriesBySyllabus';
import { getOrganizationStudentGroupsResource } from '@/data/selectors/studentGroups';
import { getIntervalSyllabiResourceWithTagsSelector } from '@/data/selectors/syllabi';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import type { ScreenNavigator } from '@/kit/navigation';
import { defaultFilterKey, getHomeworkFilter } from '@/model/activities/homeworkFilters';
import { availableSyllabusOrderings } from '@/model/students/syllabusDeliveries';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { CoordinatorStudentSyllabusIndex } from './CoordinatorStudentSyllabusIndex';

interface CoordinatorStudentSyllabusIndexSceneProps {
  membershipId: string;
  navigator: ScreenNavigator;
}

/** What one student delivered in each syllabus. */
export function CoordinatorStudentSyllabusIndexScene({
  membershipId,
  navigator,
}: CoordinatorStudentSyllabusIndexSceneProps) {
  const dispatch = useAppDispatch();
  const interval = requireRecord(useAppSelector(getSelectedSyllabusInterval), 'No syllabus interval is selected');
  const filter = getHomeworkFilter(useAppSelector((state) => state.selectedHomeworkFilterKey));
  const resources = {
    student: useAppSelector(getStudentWithDeliveriesBySyllabusIdResourceSelector(interval, filter.key, membershipId)),
    syllabi: useAppSelector(getIntervalSyllabiResourceWithTagsSelector(interval.displayName)),
    groupsById: useAppSelector(getOrganizationStudentGroupsResource),
  };
  const [orderingKey, selectOrdering] = useState<string | null>(null);
  const findOrdering = (wanted: string | null) => availableSyllabusOrderings.find(({ key }) => key === wanted);
  const close = () => navigator.pop();

  function selectOptions(newOrderingKey: string | null, filterKey: string | null) {
    selectOrdering(newOrderingKey);
    dispatch(selectHomeworkFilterKey(filterKey ?? defaultFilterKey));
    const ordering = findOrdering(newOrderingKey);
    if (!ordering) return;
    track('Visibility - Select ordering/filter in Coordinator Student Syllabus Index', {
      'Student ID': membershipId,
      Ordering: ordering.label,
      Filter: getHomeworkFilter(filterKey ?? defaultFilterKey).label,
    });
  }
  return (
    <ResourceDependency leave="back" resources={resources}>
      {({ student, syllabi, groupsById, isRefreshing, requestRefresh }) => (
        <CoordinatorStudentSyllabusIndex
          filter={filter}
          groupsById={groupsById}
          isRefreshing={isRefreshing}
          onBack={close}
          onRefresh={requestRefresh}
          onSelectOptions={selectOptions}
          onSyllabusPress={(syllabusId) =>
            navigator.push({ screen: 'CoordinatorStudentSyllabusOverview', props: { membershipId, syllabusId } })
          }
          ordering={findOrdering(orderingKey)}
          student={requireRecord(student, 'The student has left')}
          syllabi={syllabi}
        />
      )}
    </ResourceDependency>
  );
}
