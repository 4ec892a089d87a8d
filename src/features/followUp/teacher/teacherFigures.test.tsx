import { act, screen } from '@testing-library/react-native';
import { sortBy } from 'es-toolkit';
import type { ReactNode } from 'react';
import { selectHomeworkFilterKey } from '@/actions/activities/homeworkFilter';
import { selectSyllabusInterval } from '@/actions/syllabi';
import { stopClock } from '@/actions/testing/openApp';
import { openSignedIn } from '@/app/testing/openSignedIn';
import { getRoleSyllabusIntervalsResource } from '@/data/selectors/syllabusIntervals';
import { classOf } from '../../../../school/rules/classes';
import { TeacherSyllabusStudentGroupOverviewScene } from './TeacherSyllabusStudentGroupOverviewScene';
import { TeacherSyllabusStudentIndexScene } from './TeacherSyllabusStudentIndexScene';
import { TeacherSyllabusStudentOverviewScene } from './TeacherSyllabusStudentOverviewScene';

// Pictures are left out: `settle` doesn't wait until they have loaded.
jest.mock('@/kit/media/ThumbImage', () => ({ ThumbImage: () => null }));

// The clock stands at ten on a Tuesday.
beforeEach(stopClock);
afterEach(() => jest.useRealTimers());

const day = 86_400_000;
type School = Awaited<ReturnType<typeof openSignedIn>>['school'];
type Filter = { syllabusId: string; classId?: string; filterKey: string };

/** The figures as the screens should show them, counted from the records of the sample school. */
function readSchool({ state }: School) {
  const now = Date.now();
  const nameOf = (userId: string) => state.users.find(({ id }) => id === userId)?.full_name ?? '';
  const isDelivered = (activityId: string, studentId: string, isExam: boolean) => {
    const delivery = state.deliveries.find((one) => one.activity_id === activityId && one.membership_id === studentId);
    return Boolean(delivery?.finished_at || (isExam && delivery?.started_at));
  };
  return {
    /** The classes of a subject. A subject without a planned chapter has no screens: then the list is empty. */
    classesOf(syllabusId: string) {
      const syllabus = state.syllabi.find(({ id }) => id === syllabusId);
      const isPlanned = syllabus?.periods.some(({ chapter_plans }) => chapter_plans.length > 0);
      return isPlanned ? state.studentGroups.filter(({ id }) => syllabus?.student_group_ids.includes(id)) : [];
    },
    studentsOf: (classId: string) =>
      sortBy(
        state.memberships
          .filter(({ roles, student_group_ids }) => roles.includes('student') && student_group_ids.includes(classId))
          .map(({ id, user_id }) => ({ id, name: nameOf(user_id) })),
        [({ name }) => name.normalize('NFD').replace(/\p{M}/gu, '').toLowerCase()],
      ),
    count(studentId: string, { syllabusId, classId, filterKey }: Filter) {
      const given = state.activities.filter(
        (one) =>
          one.syllabus_id === syllabusId &&
          !one.is_draft &&
          one.start_date &&
          one.assigned_students.includes(studentId) &&
          (!classId || classOf(state, one)?.id === classId),
      );
      const ended = given.filter(({ end_date }) => {
        const end = end_date ? Date.parse(end_date) : Number.POSITIVE_INFINITY;
        return end <= now && (filterKey === 'wholeYear' || end >= now - 60 * day);
      });
      return {
        total: ended.length,
        delivered: ended.filter(({ id, type }) => isDelivered(id, studentId, type === 'exam')).length,
        isAwaited: given.some(
          ({ start_date, end_date }) =>
            Date.parse(start_date ?? '') <= now && (!end_date || Date.parse(end_date) > now),
        ),
      };
    },
  };
}

const textOf = (found: ReturnType<typeof screen.getByText>) =>
  [found.props.children]
    .flat(9)
    .filter((part) => ['string', 'number'].includes(typeof part))
    .join('');
const readAll = (pattern: RegExp) => screen.queryAllByText(pattern).map(textOf);

test('every figure of a class and of its students is that of the school', async () => {
  const app = await openSignedIn('rosa');
  const school = readSchool(app.school);
  const { navigator } = app;
  const show = app.show(null);
  let passed = 0;
  const wrong: string[] = [];
  const check = (name: string, seen: unknown, expected: unknown) => {
    if (JSON.stringify(seen) === JSON.stringify(expected)) passed += 1;
    else wrong.push(`${name}: ${JSON.stringify(seen)} instead of ${JSON.stringify(expected)}`);
  };
  async function open(drawn: ReactNode) {
    show(drawn);
    do await app.settle();
    while (screen.queryAllByLabelText('Carregando').length > 0);
  }

  for (const interval of getRoleSyllabusIntervalsResource(app.state()).data ?? []) {
    act(() => void app.dispatch(selectSyllabusInterval(interval)));
    for (const syllabusId of interval.syllabusIds) {
      for (const group of school.classesOf(syllabusId)) {
        const students = school.studentsOf(group.id);
        const place = `${interval.displayName} ${group.name} ${syllabusId}`;
        const recent = (id: string, classId?: string) =>
          school.count(id, { syllabusId, classId, filterKey: 'last60days' });

        await open(
          <TeacherSyllabusStudentGroupOverviewScene
            isTabActive
            key={place}
            navigateToActivitiesTab={jest.fn()}
            navigator={navigator}
            studentGroupId={group.id}
            syllabusId={syllabusId}
          />,
        );
        const rates = students
          .map(({ id }) => recent(id, group.id))
          .flatMap(({ delivered, total }) => (total ? delivered / total : []));
        const counts = [
          rates.filter((rate) => rate <= 0.4),
          rates.filter((rate) => rate > 0.4 && rate < 0.7),
          rates.filter((rate) => rate >= 0.7),
        ].map(({ length }) => String(length));
        const isCurrent = interval.endDate.getTime() > Date.now();
        const expected = [...(rates.length ? counts : []), 'VER A TURMA'];
        check(`Acompanhar ${place}`, readAll(/^\d$|^VER A TURMA$/), isCurrent ? expected : []);

        await open(
          <TeacherSyllabusStudentIndexScene
            key={`index ${place}`}
            navigator={navigator}
            studentGroupId={group.id}
            syllabusId={syllabusId}
          />,
        );
        check(
          `Estudantes ${place}`,
          readAll(/atividades\)$|^AGUARDANDO|^SEM ATIVIDADES/),
          students.map(({ id }) => {
            const { delivered, total, isAwaited } = recent(id);
            if (total) return `(${delivered}/${total} atividades)`;
            return isAwaited ? 'AGUARDANDO O ENCERRAMENTO DE ATIVIDADES' : 'SEM ATIVIDADES RECEBIDAS PELO ORVANA';
          }),
        );

        for (const filterKey of ['last60days', 'wholeYear']) {
          act(() => void app.dispatch(selectHomeworkFilterKey(filterKey)));
          for (const { id, name } of students) {
            await open(
              <TeacherSyllabusStudentOverviewScene
                key={`${id} ${place} ${filterKey}`}
                membershipId={id}
                navigator={navigator}
                syllabusId={syllabusId}
              />,
            );
            const { delivered, total } = school.count(id, { syllabusId, filterKey });
            check(`${name} ${filterKey} ${place}`, readAll(/Atividades\)$/), [`(${delivered}/${total} Atividades)`]);
          }
        }
      }
    }
  }
  process.stdout.write(`▸ Figures of teachers: ${passed} of ${passed + wrong.length} are true\n`);
  expect(wrong).toEqual([]);
  expect(passed).toBeGreaterThan(0);
});
