import { createSelector } from 'reselect';
import { getOrganizationStudentGroupsResource } from '@/data/selectors/studentGroups';
import { getIntervalSyllabiResourceSelector } from '@/data/selectors/syllabi';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import {
  areStudentGroupsFromMultipleSchoolUnits,
  getSyllabiStudentGroups,
} from '@/model/studentGroups/studentGroupUtils';
import type { AppState } from '@/store/appReducer';
import { useAppSelector } from '@/store/hooks';

function getSelectedSyllabi(state: AppState) {
  const interval = getSelectedSyllabusInterval(state);
  return interval ? getIntervalSyllabiResourceSelector(interval.displayName)(state).data : undefined;
}

const getIsSchoolChain = createSelector(
  [getSelectedSyllabi, (state: AppState) => getOrganizationStudentGroupsResource(state).data],
  (syllabi, groupsById) =>
    !!syllabi && !!groupsById && areStudentGroupsFromMultipleSchoolUnits(getSyllabiStudentGroups(syllabi, groupsById)),
);

/** Whether the person's classes in the selected interval come from several school units. */
export const useIsSchoolChain = () => useAppSelector(getIsSchoolChain);
