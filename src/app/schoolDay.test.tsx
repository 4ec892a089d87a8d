/*
 * Lets several signed-in devices share one pretend school and checks what each shows after
 * somebody else has changed it. getDeeds edits the school's state directly, without telling the
 * devices, so a screen can show a deed once it has asked again. A test typically opens a line,
 * takes the deeds from it, opens devices, does a deed and brings people back by a tab, another app
 * or a regained connection. A wait follows the return, so that answers can arrive before the look.
 */
import '@/actions/testing/pretendAll';
import { act } from '@testing-library/react-native';
import { type Line, openLine } from '@/actions/testing/openLine';
import { requireRecord } from '@/common/invariant';
import { device } from '@/platform/pretend/pretend';
import { localDate } from '../../school/dates';
import { openDevice } from './testing/openDevice';

const [minute, hour] = [60_000, 3_600_000];
type Device = Awaited<ReturnType<typeof openDevice>>;

/**
 * The deed end changes the found record in place, so this has to give the state's own record, not
 * a copy.
 */
const find = <T,>(list: T[], isWanted: (one: T) => boolean) =>
  requireRecord(list.find(isWanted), 'The sample lacks it');

/** What other people do at the school. */
function getDeeds({ now, school: { state } }: Line) {
  const homework = find(state.activities, ({ title }) => title === 'Frações no papel');
  const { syllabus_id, student_group_id, tag_ids } = homework;
  const [syllabusId, studentGroupId] = [syllabus_id ?? '', student_group_id ?? ''];
  // Counts from the line's now(), in milliseconds: at(-hour) is the local time 3,600,000 ms
  // earlier.
  const at = (ms: number) => localDate(new Date(now().getTime() + ms));
  return {
    place: { initialSyllabusId: syllabusId, initialStudentGroupId: studentGroupId },
    /** A homework until 15:00, and a post for its class. */
    give() {
      const dates = { start_date: at(-hour), end_date: '2026-05-12T15:00:00' };
      // What follows a spread wins over it: the new homework keeps the class of the sample one but
      // has its own dates, id and title. takeBack and a later test's activityId rely on the id
      // 'given'.
      state.activities.push({ ...homework, ...dates, id: 'given', title: 'Lição de hoje' });
      const notice = find(state.extraContents, ({ title }) => title === 'Aula no laboratório');
      // The post takes its class from the homework, not from the notice, so that it belongs to the
      // class that place opens.
      const ofClass = { syllabus_id: syllabusId, student_group_ids: [studentGroupId], tag_ids };
      const today = { created_at: now().toISOString(), updated_at: now().toISOString() };
      state.extraContents.push({ ...notice, ...today, ...ofClass, id: 'post', text: 'A prova mudou para amanhã' });
    },
    takeBack() {
      // Removes by id, so it changes nothing where give has not run, and the sample homework stays
      // the same object for end.
      state.activities = state.activities.filter(({ id }) => id !== 'given');
      state.extraContents = state.extraContents.filter(({ id }) => id !== 'post');
    },
    end: () => Object.assign(homework, { end_date: at(-minute) }),
    /** Takes all classes from a teacher. What it returns gives them back. */
    dismiss(teacher: Device) {
      const { membershipId } = teacher.user;
      const theirs = state.syllabi.filter((one) => one.teachers_membership_ids.includes(membershipId));
      for (const one of theirs) one.teachers_membership_ids = [];
      // theirs is kept from before the dismissal, since afterwards the filter would no longer find
      // these classes. Each gets back this teacher alone.
      return () => {
        for (const one of theirs) one.teachers_membership_ids = [membershipId];
      };
    },
  };
}

/**
 * The order makes the return: 'active' brings people back because 'background' came first.
 */
const fromAnotherApp = () => act(async () => (['background', 'active'] as const).forEach(device.state));
/** The ways in which people come back to the screens that they had left open. */
const returns: Record<string, (people: Device[]) => unknown> = {
  'from another app': fromAnotherApp,
  'with the line'(people) {
    // The outer loop is the connection, so everybody is offline before the first one is online
    // again.
    for (const isOnline of [false, true]) for (const one of people) one.setOnline(isOnline);
  },
};

test.each(Object.entries(returns))(
  'three people live a school day: whoever comes back %s sees what the others have done',
  async (_, comeBack) => {
    const line = openLine();
    const { give, place, takeBack } = getDeeds(line);
    const lia = await openDevice(line, 'lia');
    const wall = await openDevice(line, 'lia', { screen: 'StudentGroupOverview', props: place });
    const nara = await openDevice(line, 'nara', { screen: 'StudentGroupOverview', props: place });
    await nara.press('Atividades');
    const rosa = await openDevice(line, 'rosa');
    await rosa.press('VER TODAS AS ATIVIDADES');
    // Looks anew at each call and gives one answer per device, in the order lia, wall, nara, rosa.
    const see = () => [lia.sees(/15:00/), wall.sees(/A prova mudou/), nara.sees(/Lição de/), rosa.sees(/Lição de/)];
    const looks = [see()];
    for (const deed of [give, takeBack]) {
      deed();
      await lia.wait(5 * minute);
      await comeBack([lia, wall, nara, rosa]);
      // This wait goes through lia, yet the next look takes in the other three devices, so it
      // relies on their requests being done too.
      await lia.wait();
      looks.push(see());
    }
    // nothing is four times false, all is four times true. The looks were taken before the deeds,
    // after give and after takeBack, so a failure shows the round and the device.
    const [nothing, all] = [false, true].map((isThere) => Array(4).fill(isThere));
    expect(looks).toEqual([nothing, all, nothing]);
  },
);

test.each<[string, leave: string[], back: string]>([
  ['another tab', ['Perfil'], 'Minha Semana'],
  ['a screen above', ['Ir para meu plano'], 'Voltar à tela anterior'],
])('a student who comes back from %s sees the newest homework', async (_, leave, back) => {
  const line = openLine();
  const { give } = getDeeds(line);
  const lia = await openDevice(line, 'lia');
  for (const text of leave) await lia.press(text);
  await lia.wait(minute);
  // Given after the student has left, so the first load of the screen cannot have shown it.
  give();
  await lia.press(back);
  await lia.wait();
  expect(lia.look()).toMatch(/Bom dia.*15:00/);
});

test('without a line no visit asks for what is held, to tell that it has failed', async () => {
  const line = openLine();
  const lia = await openDevice(line, 'lia');
  const tabs = ['Matérias', 'Atividades', 'Minha Semana'];
  // This round fills the store. Without it nothing would be held when the line goes.
  for (const tab of tabs) await lia.press(tab);
  line.sleep(2 * hour);
  lia.setOnline(false);
  for (const tab of tabs) await lia.press(tab);
  await fromAnotherApp();
  await lia.wait();
  expect(lia.store().getState().syllabiResource.lastFailedAt).toBeUndefined();
});

test('whoever has deleted homework before them reads that it is gone, and finds lists without it', async () => {
  const line = openLine();
  const { give, takeBack } = getDeeds(line);
  give();
  const props = { activityId: 'given' };
  const lia = await openDevice(line, 'lia', { screen: 'StudentHomeworkView', props });
  const nara = await openDevice(line, 'nara', { screen: 'ActivityReport', props });
  const rosa = await openDevice(line, 'rosa');
  await rosa.press('VER TODAS AS ATIVIDADES');
  // Deleted while rosa's open list still shows it, so that her press leads to homework that is
  // gone.
  takeBack();
  await rosa.press('Lição de hoje');
  await fromAnotherApp();
  for (const one of [lia, nara, rosa]) {
    await one.wait(5000);
    expect(one.look()).toMatch(/^Ops... Atividade não encontrada/);
  }
  await rosa.press('Voltar');
  // Shows that the list is drawn: an empty screen would pass the next check as well.
  expect(rosa.look()).toMatch(/Frações no papel/);
  expect(rosa.look()).not.toMatch(/Lição de hoje/);
});

test('a teacher who comes back finds what has ended since among the homework to correct, also by a fast clock', async () => {
  const line = openLine();
  line.setClock(hour);
  const { end } = getDeeds(line);
  const nara = await openDevice(line, 'nara');
  await nara.press('Correção');
  expect(nara.look()).not.toContain('Frações no papel');
  end();
  await nara.wait(11 * minute);
  await fromAnotherApp();
  await nara.wait();
  expect(nara.look()).toContain('Frações no papel');
});

test('a new teacher finds their classes at the next look', async () => {
  const line = openLine();
  const { dismiss } = getDeeds(line);
  const { user } = await openDevice(line, 'nara', { screen: 'AuthenticationHelp' });
  // dismiss reads user alone, hence the cast. The first device was opened just to learn that user;
  // the second opens when the classes are already gone.
  const giveBack = dismiss({ user } as Device);
  const nara = await openDevice(line, 'nara');
  expect(nara.look()).toContain('Seu Orvana está vazio');
  giveBack();
  await nara.wait(minute);
  await fromAnotherApp();
  await nara.wait();
  expect(nara.look()).toContain('Matemática 6º ano');
});
