import '@/actions/testing/pretendAll';
import { openLine } from '@/actions/testing/openLine';
import { requireRecord } from '@/common/invariant';
import { localDate } from '../../school/dates';
import { openDevice } from './testing/openDevice';

const hour = 3_600_000;
const subject = 'Ciências 6º ano';

/** The presses that lead to each list, and what it shows of homework that ends today at 15:07. */
const lists: [presses: (string | RegExp)[], shown: RegExp][] = [
  [[], /15:07/],
  [['Atividades'], /1 ENCERRANDO/],
  [['Atividades', 'VER ATIVIDADES'], /15:07/],
  [['Atividades', subject], /\(1\).*15:07/],
  [['Matérias', new RegExp(subject), 'Atividades'], /15:07/],
];

test.each([
  ['an hour slow', -hour, 0],
  ['an hour fast', hour, 0],
  ['set forward while the app is open', -hour, hour],
  ['set back while the app is open', hour, -hour],
])(
  'homework given now stands in each list, and its notice opens it, on a phone whose clock is %s',
  async (_, ahead, change) => {
    const line = openLine();
    const { state } = line.school;
    const given = requireRecord(
      state.activities.find(({ title }) => title === 'A água da sua casa'),
      'There is no homework',
    );
    state.activities = [];
    line.setClock(ahead);
    const student = await openDevice(line, 'lia');
    state.activities = [{ ...given, start_date: localDate(line.now()), end_date: '2026-05-12T15:07:00' }];
    await student.followLink({ screen: 'StudentHomeworkView', props: { activityId: given.id } });
    expect(student.look()).toMatch(/Faltam 5 horas.*Responder/);

    line.setClock(change);
    for (const [presses, shown] of lists) {
      await student.followLink();
      for (const text of presses) await student.press(text);
      expect(student.look()).toMatch(shown);
    }
  },
);
