import { useState } from 'react';
import { requireRecord } from '@/common/invariant';
import { track } from '@/common/reports/track';
import { getSelectedSchoolYear } from '@/data/selectors/selectedSchoolYear';
import { getYearStudentsWithRecentDeliveriesByGroupNameResourceSelector } from '@/data/selectors/studentDeliveries';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import type { ScreenNavigator } from '@/kit/navigation';
import { availableStudentOrderings } from '@/model/students/studentOrderings';
import { getYearName } from '@/model/tags/tagUtils';
import { useAppSelector } from '@/store/hooks';
import { useOpeningEvent } from '../useOpeningEvent';
import { CoordinatorStudentIndex } from './CoordinatorStudentIndex';

interface CoordinatorStudentIndexSceneProps {
  initialStudentGroupName?: string;
  navigator: ScreenNavigator;
}

const opened = { Mixpanel: 'Visibility - Open Student Index', Intercom: 'Opened student index' };

/** The students of a school year, one class at a time. */
export function CoordinatorStudentIndexScene({
  initialStudentGroupName,
  navigator,
}: CoordinatorStudentIndexSceneProps) {
  const interval = requireRecord(useAppSelector(getSelectedSyllabusInterval), 'No syllabus interval is selected');
  const yearId = useAppSelector(getSelectedSchoolYear) ?? '';
  const studentsByGroupName = useAppSelector(
    getYearStudentsWithRecentDeliveriesByGroupNameResourceSelector(interval, yearId),
  );
  const [ordering, selectOrdering] = useState(availableStudentOrderings[0]);
  const yearName = getYearName(yearId);
  useOpeningEvent(opened, { Year: yearName });
  const close = () => navigator.pop();
  return (
    <ResourceDependency leave="back" resources={{ studentsByGroupName }}>
      {(data) => (
        <CoordinatorStudentIndex
          initialStudentGroupName={initialStudentGroupName}
          isRefreshing={data.isRefreshing}
          onBack={close}
          onRefresh={data.requestRefresh}
          onSelectOrdering={(chosen) => {
            selectOrdering(chosen);
            track('Visibility - Select ordering in Student Index', { Ordering: chosen.label, Year: yearName });
          }}
          onSelectStudent={(membershipId) =>
            navigator.push({ screen: 'CoordinatorStudentSyllabusIndex', props: { membershipId } })
          }
          ordering={ordering}
          studentsByGroupName={data.studentsByGroupName}
          yearName={yearName}
        />
      )}
    </ResourceDependency>
  );
}
