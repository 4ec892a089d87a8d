import { useMemo } from 'react';
import { getCollectionsWithSubjects } from '@/data/selectors/collections';
import {
  getAvailableSpecialStudentGroupsResource,
  getJoinedStudentGroupsResource,
} from '@/data/selectors/studentGroups';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import type { ScreenNavigator } from '@/kit/navigation';
import {
  getFilteredSyllabusStudentGroups,
  getSortedSyllabusStudentGroups,
  getStudentGroupsFromSyllabusStudentGroups,
  type SyllabusStudentGroup,
} from '@/model/studentGroups/syllabusStudentGroups';
import { isSyllabusIntervalCurrent } from '@/model/syllabi/intervals';
import type { AppState } from '@/store/appReducer';
import { useAppSelector } from '@/store/hooks';
import { StudentGroupsFilterGroup } from '../filters/StudentGroupsFilterGroup';
import { StudentGroupIndex } from './StudentGroupIndex';
import { UnavailableClasses } from './UnavailableClasses';

type CardSources = Parameters<typeof getSortedSyllabusStudentGroups>;

interface LoadedClassesProps {
  navigator: ScreenNavigator;
  syllabi: CardSources[0];
  studentGroupsById: CardSources[1];
  chapterSummaries: CardSources[3];
  extraContentsBySyllabusId: CardSources[4];
}

/** Makes the cards of the user's classes, and makes them anew only when their data have changed. */
export function LoadedClasses({
  navigator,
  syllabi,
  studentGroupsById,
  chapterSummaries,
  extraContentsBySyllabusId,
}: LoadedClassesProps) {
  const user = useAppSelector((state) => state.user);
  const collectionsById = useAppSelector((state) => getCollectionsWithSubjects(state).objects);
  const cards = useMemo(
    () =>
      getSortedSyllabusStudentGroups(
        syllabi,
        studentGroupsById,
        collectionsById,
        chapterSummaries,
        extraContentsBySyllabusId,
        user,
      ),
    [syllabi, studentGroupsById, collectionsById, chapterSummaries, extraContentsBySyllabusId, user],
  );
  if (cards.length === 0) return <UnavailableClasses hasInterval navigator={navigator} />;
  const Classes = user.isStudent() ? ClassesOfStudent : ClassesOfTeacher;
  return <Classes cards={cards} navigator={navigator} />;
}

interface ClassesProps {
  cards: SyllabusStudentGroup[];
  navigator: ScreenNavigator;
}

/** Whether there is a special class that the student may join, and has not joined yet. */
function canJoinAnother(state: AppState) {
  if (!state.connectionStatus.isOnline || !isSyllabusIntervalCurrent(getSelectedSyllabusInterval(state))) return false;
  const joined = getJoinedStudentGroupsResource(state).data ?? {};
  return (getAvailableSpecialStudentGroupsResource(state).data ?? []).some(({ id }) => !(id in joined));
}

const ClassesOfStudent = ({ cards, navigator }: ClassesProps) => (
  <StudentGroupIndex
    navigator={navigator}
    showNewGroupCard={useAppSelector(canJoinAnother)}
    syllabusStudentGroups={cards}
  />
);

const ClassesOfTeacher = ({ cards, navigator }: ClassesProps) => (
  <StudentGroupsFilterGroup disableSchoolYear studentGroups={getStudentGroupsFromSyllabusStudentGroups(cards)}>
    {({ filteredStudentGroupIds, isStudentGroupFilterVisible }) => (
      <StudentGroupIndex
        isTopLevelContainer={!isStudentGroupFilterVisible}
        navigator={navigator}
        syllabusStudentGroups={getFilteredSyllabusStudentGroups(cards, filteredStudentGroupIds)}
      />
    )}
  </StudentGroupsFilterGroup>
);
