import { useCallback } from 'react';
import { useAppDispatch, useAppSelector } from '@/store/hooks';

// All lists of classes share one selected school unit and school year, which the device does not store.

export function useSelectedSchoolUnit() {
  const dispatch = useAppDispatch();
  const selectedSchoolUnit = useAppSelector((state) => state.studentGroupFilter.selectedSchoolUnit);
  const setSchoolUnit = useCallback(
    (schoolUnit: string) => dispatch({ type: 'SELECTED_SCHOOL_UNIT_CHANGED', schoolUnit }),
    [dispatch],
  );
  return { selectedSchoolUnit, setSchoolUnit };
}

export function useSelectedSchoolYearId() {
  const dispatch = useAppDispatch();
  const selectedSchoolYearId = useAppSelector((state) => state.studentGroupFilter.selectedSchoolYearId);
  const setSchoolYearId = useCallback(
    (schoolYearId: string) => dispatch({ type: 'SELECTED_SCHOOL_YEAR_ID_CHANGED', schoolYearId }),
    [dispatch],
  );
  return { selectedSchoolYearId, setSchoolYearId };
}
