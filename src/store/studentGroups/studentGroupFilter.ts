import type { AppAction } from '../actionTable';

export interface StudentGroupActions {
  SELECTED_SCHOOL_UNIT_CHANGED: { schoolUnit: string | null };
  /** Empty for all. */
  SELECTED_SCHOOL_YEAR_ID_CHANGED: { schoolYearId: string };
}

interface StudentGroupFilter {
  /** The unit's name: "Sem unidade" for classes without one, null for all. */
  selectedSchoolUnit: string | null;
  /** Empty for all. */
  selectedSchoolYearId: string;
}

const allClasses: StudentGroupFilter = { selectedSchoolUnit: null, selectedSchoolYearId: '' };

/** Which classes the class lists show. */
export function studentGroupFilter(state = allClasses, action: AppAction): StudentGroupFilter {
  if (action.type === 'SELECTED_SCHOOL_UNIT_CHANGED') return { ...state, selectedSchoolUnit: action.schoolUnit };
  if (action.type === 'SELECTED_SCHOOL_YEAR_ID_CHANGED') return { ...state, selectedSchoolYearId: action.schoolYearId };
  return state;
}
