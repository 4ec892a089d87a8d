import { getSyllabiForSchoolYear, orderByKnowledgeAreaAndTitle } from '@/model/syllabi/filters';
import { getNamedYear } from '@/model/syllabi/intervals';
import { orderedYearTagIds } from '@/model/tags/schoolYears';
import type { AppState } from '@/store/appReducer';
import { isReady } from '../resources/state/resourceState';
import { getIntervalSyllabiResourceSelector } from './syllabi';
import { getSelectedSyllabusInterval } from './syllabusIntervals';

/** The syllabi of the selected interval that plan at least one chapter. Null if there are none, or not loaded yet. */
function getSelectableSyllabi(state: AppState) {
  const interval = getSelectedSyllabusInterval(state);
  const syllabi = interval && getIntervalSyllabiResourceSelector(interval.displayName)(state);
  return syllabi && isReady(syllabi) && syllabi.data?.length ? syllabi.data : null;
}

/** The syllabus that the user chose last in the selected interval. */
export function getSelectedSyllabus(state: AppState) {
  const syllabusId = state.selectedSyllabusIdByYear[getNamedYear(getSelectedSyllabusInterval(state))];
  return (syllabusId && getSelectableSyllabi(state)?.find(({ id }) => id === syllabusId)) || null;
}

/** The first syllabus of the lowest school year that has any. */
export function getFirstSelectableSyllabus(state: AppState) {
  const syllabi = orderByKnowledgeAreaAndTitle(getSelectableSyllabi(state) ?? []);
  const firstOfYears = orderedYearTagIds.flatMap((id) => getSyllabiForSchoolYear(syllabi, id).slice(0, 1));
  return firstOfYears[0] ?? null;
}
