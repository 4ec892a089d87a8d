import { find } from '@/actions/testing/openAs';
import type { Line } from '@/actions/testing/openLine';
import type { Route } from '@/kit/navigation';

/** Finds Lia's membership, her class, her science syllabus and one homework of it in the sample school. */
export function findLia({ school: { state } }: Line) {
  const lia = find(state.users, { username: 'lia' });
  return {
    syllabus: find(state.syllabi, { display_name: 'Ciências 6º ano' }),
    group: find(state.studentGroups, { name: '6º A' }),
    membership: find(state.memberships, { user_id: lia.id }),
    homework: find(state.activities, { title: 'Água barrenta' }),
  };
}

/** The three screens on which a teacher follows a class, each with a text that it shows once its data are there. */
export function listScreens(line: Line): [Route, RegExp][] {
  const { syllabus, group, membership } = findLia(line);
  const [syllabusId, studentGroupId] = [syllabus.id, group.id];
  const tab = {
    initialSyllabusId: syllabusId,
    initialStudentGroupId: studentGroupId,
    initialTabKey: 'teacher-overview',
  };
  return [
    [{ screen: 'StudentGroupOverview', props: tab }, /VER A TURMA/],
    [{ screen: 'TeacherSyllabusStudentIndex', props: { studentGroupId, syllabusId } }, /Lia Moreira/],
    [{ screen: 'TeacherSyllabusStudentOverview', props: { membershipId: membership.id, syllabusId } }, /Água barrenta/],
  ];
}
