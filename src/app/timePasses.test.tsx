import '@/actions/testing/pretendAll';
import { openLine } from '@/actions/testing/openLine';
import type { Route } from '@/kit/navigation';
import type { ActivityType } from '@/model/records/activity';
import { openDevice } from './testing/openDevice';

const minute = 60_000;

/** It is ten o'clock. Gives Lia an activity in science from 10:10 to 10:40, and one in history that runs for days. */
function giveOneLesson({ line = openLine(), type = 'homework' as ActivityType } = {}) {
  const { give, state } = line.school;
  state.activities.splice(0);
  const ofLia = { group: '6º A', students: ['lia'] };
  give({ ...ofLia, title: 'Povos', syllabus: 'História 6º ano', start: '-1 07:00', end: '+3 22:00' });
  const given = give({
    ...ofLia,
    title: 'Rios',
    syllabus: 'Ciências 6º ano',
    start: '+0 10:10',
    end: '+0 10:40',
    type,
  });
  return { line, syllabusId: given.syllabus_id ?? '', studentGroupId: given.student_group_id ?? '' };
}

type Place = ReturnType<typeof giveOneLesson>;

interface Screen {
  name: string;
  who: string;
  type?: ActivityType;
  getRoute(place: Place): Route;
  /** The tab that shows the activity; absent where the screen opens with it. */
  tab?: string;
  /** The screen's texts before the activity begins, while it runs and once it is over. */
  shown: [RegExp, RegExp, RegExp];
}

const screens: Screen[] = [
  {
    name: "the class's activities",
    who: 'caio',
    getRoute: ({ syllabusId, studentGroupId }) => ({
      screen: 'StudentGroupOverview',
      props: { initialSyllabusId: syllabusId, initialStudentGroupId: studentGroupId },
    }),
    tab: 'Atividades',
    shown: [
      /\| Agendadas .*Rios.* Agendada /,
      /\| Em andamento .*Rios.* Em andamento /,
      /\| Encerradas .*Rios.* Encerrada /,
    ],
  },
  {
    name: 'the students of the class',
    who: 'caio',
    getRoute: ({ syllabusId, studentGroupId }) => ({
      screen: 'TeacherSyllabusStudentIndex',
      props: { syllabusId, studentGroupId },
    }),
    shown: [
      /Lia [^|]*\| SEM ATIVIDADES/,
      /Lia [^|]*\| AGUARDANDO/,
      /Lia [^|]*\| BAIXA PARTICIPAÇÃO .*\(0\/1 atividades\)/,
    ],
  },
  {
    name: "the student's week",
    who: 'lia',
    getRoute: () => ({ screen: 'Home' }),
    shown: [/^(?!.*Ciências)/, /Ciências .*às 10:40.* Fazer /, /Ciências .*Não entregue/],
  },
  {
    name: "a student's activities of a subject",
    who: 'lia',
    type: 'exam',
    getRoute: ({ syllabusId }) => ({
      screen: 'HomeworkBySyllabus',
      props: { initiallySelectedSyllabusId: syllabusId },
    }),
    shown: [/Aproveite para se preparar .*Rios/, /Organize seu tempo .*Rios/, /O prazo já terminou .*Rios/],
  },
  {
    name: 'what is open for a student',
    who: 'lia',
    type: 'exam',
    getRoute: () => ({ screen: 'ActivitySpotlight', props: {} }),
    shown: [/^(?!.*Rios)/, /Rios/, /^(?!.*Rios)/],
  },
];

test.each(screens.flatMap((screen) => [-20, 20].map((ahead) => ({ ...screen, ahead }))))(
  '$name: an activity begins and ends there by itself, on a phone whose clock is $ahead minutes ahead',
  async (screen) => {
    const place = giveOneLesson(screen);
    place.line.setClock(screen.ahead * minute);
    const person = await openDevice(place.line, screen.who, screen.getRoute(place));
    if (screen.tab) await person.press(screen.tab);
    person.setOnline(false);
    const [before, during, after] = screen.shown;
    expect(person.look()).toMatch(before);
    place.line.sleep(15 * minute);
    await person.wait();
    expect(person.look()).toMatch(during);
    place.line.sleep(30 * minute);
    await person.wait();
    expect(person.look()).toMatch(after);
  },
);
