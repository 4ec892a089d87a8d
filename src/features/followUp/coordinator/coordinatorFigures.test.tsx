import { act, fireEvent, screen } from '@testing-library/react-native';
import { uniq } from 'es-toolkit';
import type { ReactElement } from 'react';
import { selectHomeworkFilterKey } from '@/actions/activities/homeworkFilter';
import { stopClock } from '@/actions/testing/openApp';
import { openSignedIn } from '@/app/testing/openSignedIn';
import { formatPercentage, padDigits } from '@/common/stringUtils';
import { getRoleSyllabusIntervalsResource } from '@/data/selectors/syllabusIntervals';
import type { SyllabusInterval } from '@/model/records/syllabus';
import { classOf } from '../../../../school/rules/classes';
import type { openSchool } from '../../../../school/testing';
import { CoordinatorStudentIndexScene } from './CoordinatorStudentIndexScene';
import { CoordinatorStudentSyllabusIndexScene } from './CoordinatorStudentSyllabusIndexScene';
import { CoordinatorStudentSyllabusOverviewScene } from './CoordinatorStudentSyllabusOverviewScene';
import { SyllabusHomeworkIndexScene } from './SyllabusHomeworkIndexScene';

// The clock stands at ten on a Tuesday.
beforeEach(stopClock);
afterEach(() => jest.useRealTimers());

type State = ReturnType<typeof openSchool>['state'];
type Activity = State['activities'][number];
type Student = State['memberships'][number];
type Syllabus = State['syllabi'][number];

const timeOf = (date: string | null) => (date ? new Date(date).getTime() : Number.NaN);
const sharesClass = (syllabus: Syllabus, student: Student) =>
  syllabus.student_group_ids.some((id) => student.student_group_ids.includes(id));

/** The figures of one interval as the screens should show them, counted from the records of the sample school. */
function readYear(state: State, { syllabusIds }: SyllabusInterval) {
  const now = Date.now();
  const syllabi = state.syllabi.filter(({ id }) => syllabusIds.includes(id));
  const homework = state.activities.filter(
    ({ end_date, is_draft, type }) => type === 'homework' && !is_draft && end_date,
  );
  const ended = homework.filter(({ end_date }) => timeOf(end_date) <= now);
  const open = homework.filter(({ end_date, start_date }) => timeOf(start_date) <= now && timeOf(end_date) > now);
  const finished = new Set(
    state.deliveries.flatMap((one) => (one.finished_at ? `${one.activity_id} ${one.membership_id}` : [])),
  );
  return {
    syllabi,
    /** The syllabi that the screens about a student show. */
    planned: syllabi.filter(({ periods }) => periods.some(({ chapter_plans }) => chapter_plans.length > 0)),
    students: state.memberships
      .filter((member) => member.roles.includes('student') && syllabi.some((syllabus) => sharesClass(syllabus, member)))
      .map((member) => ({ ...member, name: state.users.find(({ id }) => id === member.user_id)?.full_name ?? '' })),
    /** Two classes of one name are told apart by their units. */
    classesOf(among: Syllabus[]) {
      const groups = state.studentGroups.filter(({ id }) =>
        among.some(({ student_group_ids }) => student_group_ids.includes(id)),
      );
      return groups.map(({ id, name, school_unit }) => ({
        id,
        name: groups.some((other) => other.id !== id && other.name === name) ? `${name} - ${school_unit}` : name,
      }));
    },
    countStudent(student: Student, among: Syllabus[], days: number) {
      const joined = among.filter((syllabus) => sharesClass(syllabus, student)).map(({ id }) => id);
      const isGiven = ({ assigned_students, syllabus_id }: Activity) =>
        joined.includes(syllabus_id ?? '') && assigned_students.includes(student.id);
      const given = ended.filter((one) => isGiven(one) && timeOf(one.end_date) >= now - days * 86_400_000);
      const delivered = given.filter(({ id }) => finished.has(`${id} ${student.id}`)).length;
      return { delivered, total: given.length, isWaiting: open.some(isGiven) };
    },
    countClass(syllabus: Syllabus, classId: string) {
      const isOfClass = (one: Activity) => one.syllabus_id === syllabus.id && classOf(state, one)?.id === classId;
      const given = ended.filter(isOfClass).flatMap((one) => one.assigned_students.map((id) => `${one.id} ${id}`));
      const delivered = given.filter((one) => finished.has(one)).length;
      return { count: homework.filter(isOfClass).length, rate: given.length && delivered / given.length };
    },
  };
}

/** All that stands on screen, text after text. */
function readScreen(node: unknown = screen.toJSON()): string {
  if (typeof node === 'string') return node;
  if (Array.isArray(node)) return node.map(readScreen).join('');
  if (!node || typeof node !== 'object' || !('children' in node)) return '';
  const text = readScreen(node.children);
  return 'type' in node && node.type === 'Text' ? `${text}|` : text;
}

const periods = { last60days: 60, wholeYear: Number.POSITIVE_INFINITY };

test('the figures of every class, syllabus and student are those of the school', async () => {
  const rosa = await openSignedIn('rosa');
  const { navigator, school, state } = rosa;
  let compared = 0;
  const wrong: string[] = [];
  const compare = (what: string, text: RegExp) => {
    compared += 1;
    if (!text.test(readScreen())) wrong.push(`${what}: ${text}`);
  };
  const redraw = rosa.show(null);
  async function show(scene: ReactElement) {
    redraw(null);
    redraw(scene);
    do await rosa.settle();
    while (screen.queryByLabelText(/^Carregando/));
  }

  for (const interval of getRoleSyllabusIntervalsResource(state()).data ?? []) {
    const year = readYear(school.state, interval);
    act(() => void rosa.dispatch({ type: 'SELECT_SYLLABUS_INTERVAL', interval }));

    for (const yearId of uniq(year.syllabi.map(({ school_year_id }) => school_year_id))) {
      act(() => void rosa.dispatch({ type: 'SELECT_SCHOOL_YEAR', year: yearId }));
      await show(<CoordinatorStudentIndexScene navigator={navigator} />);
      for (const { id, name } of year.classesOf(year.syllabi.filter((one) => one.school_year_id === yearId))) {
        const ofClass = year.students.filter(({ student_group_ids }) => student_group_ids.includes(id));
        if (ofClass.length > 0) fireEvent.press(screen.getByTestId(`tab-selector-${name}`));
        await rosa.settle();
        for (const student of ofClass) {
          const { delivered, total, isWaiting } = year.countStudent(student, year.syllabi, 60);
          const nothing = isWaiting ? 'AGUARDANDO' : 'SEM ATIVIDADES';
          const figures = total ? `[^(]*\\(${delivered}/${total} atividades` : `\\|[^|]*\\|${nothing}`;
          compare(`${interval.displayName} ${name}`, new RegExp(student.name + figures));
        }
      }
    }

    for (const syllabus of year.syllabi) {
      await show(<SyllabusHomeworkIndexScene navigator={navigator} syllabusId={syllabus.id} />);
      for (const { id, name } of year.classesOf([syllabus])) {
        fireEvent.press(screen.getByTestId(`tab-selector-${name}`));
        await rosa.settle();
        const { count, rate } = year.countClass(syllabus, id);
        const sent = count ? `${padDigits(count, 2)}\\|atividades? enviadas?` : '00\\|sem atividades enviadas';
        compare(`${syllabus.display_name} ${name}`, new RegExp(`${sent}.*${formatPercentage(100 * rate)}\\|média`));
      }
    }

    for (const [filterKey, days] of Object.entries(periods)) {
      act(() => void rosa.dispatch(selectHomeworkFilterKey(filterKey)));
      for (const student of year.students) {
        const all = year.countStudent(student, year.planned, days);
        await show(<CoordinatorStudentSyllabusIndexScene membershipId={student.id} navigator={navigator} />);
        compare(filterKey, new RegExp(`${student.name}[^(]*\\(${all.delivered}/${all.total} Atividades`));
        for (const syllabus of year.planned.filter((one) => sharesClass(one, student))) {
          const { delivered, total } = year.countStudent(student, [syllabus], days);
          const [some, given] = [delivered, total].map((count) => padDigits(count, 2));
          const figures = total ? `Atividades: ${given}\\|Entrega: ${some} de ${given}` : 'Ainda não houve';
          compare(`${filterKey} ${student.name}`, new RegExp(`${syllabus.display_name}\\|${figures}`));
        }
        for (const syllabus of year.planned.filter((one) => sharesClass(one, student))) {
          const { delivered, total } = year.countStudent(student, [syllabus], days);
          await show(
            <CoordinatorStudentSyllabusOverviewScene
              membershipId={student.id}
              navigator={navigator}
              syllabusId={syllabus.id}
            />,
          );
          compare(
            `${filterKey} ${syllabus.display_name}`,
            new RegExp(`${student.name}[^(]*\\(${delivered}/${total} Ati`),
          );
          if (filterKey === 'last60days') {
            const chips = [screen.queryAllByText('ENTREGUE').length, screen.queryAllByText('NÃO ENTREGUE').length];
            if (`${chips}` !== `${[delivered, total - delivered]}`) wrong.push(`${student.name}: ${chips} cards`);
          }
        }
      }
    }
  }
  process.stdout.write(`▸ Figures of coordinators: ${compared - wrong.length} of ${compared} are true\n`);
  expect(wrong).toEqual([]);
  expect(compared).toBeGreaterThan(0);
});
