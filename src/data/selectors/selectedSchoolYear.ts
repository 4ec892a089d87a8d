import { createSelector } from 'reselect';
import type { AppState } from '@/store/appReducer';
import { isReady } from '../resources/state/resourceState';
import { getSyllabiAvailableYearsResource } from './syllabi';

/** Tag id of the school year that a coordinator's screens show: the chosen one, else the lowest with a syllabus. */
export const getSelectedSchoolYear = createSelector(
  [getSyllabiAvailableYearsResource, (state: AppState) => state.selectedSchoolYearId],
  (years, selected) => {
    if (!isReady(years)) return selected;
    const yearIds = Object.values(years.data ?? {});
    return yearIds.find((id) => id === selected) ?? yearIds[0];
  },
);
