import { isReady } from '@/data/resources/state/resourceState';
import { getSelectedSyllabus } from '@/data/selectors/selectedSyllabus';
import { getIntervalSyllabiIncludingEmptyResourceSelector } from '@/data/selectors/syllabi';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { getSyllabiForSchoolYear, orderByKnowledgeAreaAndTitle } from '@/model/syllabi/filters';
import type { Deferred } from '@/store/deferredActions';
import { selectedSyllabusChanged } from './syllabi';

/** Selects a school year, and for teachers its syllabus with the title of the one selected before, or its first one. */
export const selectSchoolYear =
  (schoolYearId: string): Deferred<Promise<void>> =>
  async (dispatch, getState) => {
    dispatch({ type: 'SELECT_SCHOOL_YEAR', year: schoolYearId });
    const state = getState();
    const interval = getSelectedSyllabusInterval(state);
    if (!interval || !state.user.isTeacher()) return;
    const syllabi = getIntervalSyllabiIncludingEmptyResourceSelector(interval.displayName)(state);
    if (!isReady(syllabi)) return;
    const ofYear = getSyllabiForSchoolYear(orderByKnowledgeAreaAndTitle(syllabi.data ?? []), schoolYearId);
    const selectedTitle = getSelectedSyllabus(state)?.title;
    const syllabus = ofYear.find(({ title }) => title === selectedTitle) ?? ofYear[0];
    if (syllabus) dispatch(selectedSyllabusChanged(syllabus));
  };
