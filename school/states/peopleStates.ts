import { groupBy, meanBy } from 'es-toolkit';

import { schoolYears } from '../constants';
import type { School } from '../http';
import { hasDelivered, scoringOf } from '../rules/activities';
import type { Membership } from '../state/state';
import { type States, usernameOf } from './sample';

/** How a student did in each subject, as fractions. */
const gradesOf = (school: School, { id }: Membership): number[] => {
  const scorings = school.state.activities
    .filter((activity) => activity.assigned_students.includes(id) && hasDelivered(school, activity, id))
    .map((activity) => ({ syllabus: activity.syllabus_id ?? '', ...scoringOf(school, activity, id, true) }))
    .filter((scoring) => scoring.max_grade_given_graded_questions > 0);
  return Object.values(groupBy(scorings, ({ syllabus }) => syllabus)).map((ofSubject) =>
    meanBy(ofSubject, (one) => one.student_homework_grade_sum / one.max_grade_given_graded_questions),
  );
};

const isStudentOf = ({ roles, student_group_ids }: Membership, groupId: string) =>
  roles.includes('student') && student_group_ids.includes(groupId);

const students = (rule: (student: Membership, school: School) => boolean, where: string) => (school: School) =>
  school.state.memberships
    .filter((one) => one.roles.includes('student') && rule(one, school))
    .map(({ id }) => ({ who: usernameOf(school, id), where }));

export const peopleStates: States = {
  'duas turmas com o mesmo nome': ({ state }) =>
    Object.values(groupBy(state.studentGroups, (group) => `${group.organization_id} ${group.name}`))
      .filter((groups) => groups.length > 1)
      .flatMap((groups) => groups.map((group) => ({ who: 'rosa', where: `${group.name}, ${group.school_unit}` }))),
  'turma para entrar com um código': ({ state }) =>
    state.studentGroups
      .filter((group) => /^[a-z]{4}$/.test(group.token ?? ''))
      .map((group) => ({ who: 'lia', where: `${group.name}, código ${group.token}` })),
  'turma com aulas e ainda sem estudantes': ({ state }) =>
    state.syllabi.flatMap((syllabus) =>
      state.studentGroups
        .filter(({ id }) => syllabus.student_group_ids.includes(id))
        .filter(({ id }) => !state.memberships.some((one) => isStudentOf(one, id)))
        .map(({ name }) => ({ who: 'caio', where: `${syllabus.display_name}: ${name}` })),
    ),
  'estudante sem turma': students(({ student_group_ids }) => student_group_ids.length === 0, 'início'),
  'estudante que não entregou nada': students(({ id }, school) => {
    const given = school.state.activities.filter((activity) => activity.assigned_students.includes(id));
    return given.length > 5 && !given.some((activity) => hasDelivered(school, activity, id));
  }, 'acompanhamento'),
  'estudante forte em uma disciplina e fraco em outra': students((student, school) => {
    const grades = gradesOf(school, student);
    return Math.max(...grades) >= 0.9 && Math.min(...grades) < 0.5;
  }, 'acompanhamento'),
  'estudante dos Anos Iniciais': students(
    ({ tag_ids }) => tag_ids.includes(schoolYears.get('5° ano')?.id ?? ''),
    'portfólio',
  ),
  'conta em duas organizações': ({ state }) =>
    state.users
      .filter((user) => state.memberships.filter((one) => one.user_id === user.id).length > 1)
      .map(({ username }) => ({ who: username, where: 'perfil' })),
  'dois papéis na mesma escola': (school) =>
    school.state.memberships
      .filter(({ roles }) => roles.length > 1)
      .map(({ id }) => ({ who: usernameOf(school, id), where: 'perfil' })),
  'senha vencida': ({ state }) =>
    state.users
      .filter((user) => user.must_update_password)
      .map(({ username }) => ({ who: username, where: 'entrada' })),
};
