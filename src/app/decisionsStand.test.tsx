/*
 * Checks that a value which somebody sets back is not overwritten later by a device that had saved
 * another one, and what a device tells after its save was cut off. Each entry of `shared` prepares
 * one kind of value on a line and says who writes it, how a screen enters it, and how to read what
 * is held now. The three tests below run over that same table, so a new entry takes part in all of
 * them. `write` stops short of the sending press, which leaves room to put a fault on the line
 * first. The import without names comes first because it is there for its effects, which must
 * precede the modules below.
 */
import '@/actions/testing/pretendAll';
import { act, fireEvent } from '@testing-library/react-native';
import { find } from '@/actions/testing/openAs';
import { type Line, openLine } from '@/actions/testing/openLine';
import { giveClass, openClass } from '@/features/teacherActivities/testing/openClass';
import { giveEssay, openCorrections } from '@/features/teacherReports/testing/openCorrections';
import { openDevice } from './testing/openDevice';

type Phone = Awaited<ReturnType<typeof openDevice>>;

/** Something that two people may save, or one person on two devices. */
interface Shared {
  /**
   * In the first test the first person saves `after` and keeps the app open, while the second
   * saves `before`. The same name twice stands for one person on two devices.
   */
  usernames: [string, string];
  /** Both values, as the screens show them. */
  values: [before: string, after: string];
  /** Enters a value on a new device. Only the press of `save`, which sends it, is left to do. */
  write(username: string, value: string): Promise<{ phone: Phone; save: string }>;
  /**
   * Read afresh on each call and compared with `toBe`, so it has to give the very text that
   * `values` uses.
   */
  held(): unknown;
  /** A part of the method and address of the request that writes it. */
  address: string;
  /** Sends an unsaved value again from its form, which has kept it. Absent for a deadline: no form keeps that. */
  sendAgain?(phone: Phone): Promise<void>;
}

/** A grade that two people save. `presses` are the texts of the buttons; the last one sends the grade. */
const openGrade =
  (...presses: string[]) =>
  (line: Line): Shared => {
    const { exam, names, held } = giveEssay(line, 1);
    const [name = ''] = names;
    // With 'Devolver' and 'Confirmar', `prepare` presses 'Devolver' and `save` is 'Confirmar'.
    // With 'Salvar' alone, `prepare` presses nothing.
    const save = presses.at(-1) ?? '';
    const prepare = async (phone: Phone) => {
      for (const text of presses.slice(0, -1)) await phone.press(text);
    };
    return {
      usernames: ['caio', 'rosa'],
      values: ['25%', '100%'],
      async write(username, value) {
        const phone = await openCorrections(line, exam.id, username);
        await phone.grade(name, value);
        await prepare(phone);
        return { phone, save };
      },
      held: () => held()[0]?.[1],
      address: '/feedback',
      // Presses the buttons without entering the grade again, so the right value arrives only if
      // the form has kept it.
      async sendAgain(phone) {
        await prepare(phone);
        await phone.press(save);
      },
    };
  };

const shared: Record<string, (line: Line) => Shared> = {
  'a grade': openGrade('Salvar'),
  'a returned grade': openGrade('Devolver', 'Confirmar'),

  'the lessons of a plan'(line) {
    const plan = find(line.school.state.syllabi, { display_name: 'Matemática 6º ano' });
    // Cuts the plan down to one period with one chapter, so that `held` and the screen speak of
    // the same one. Its duration of 3 matches the first value, '3 aulas'. The chapter is copied,
    // which leaves the object it came from unchanged.
    const [chapter] = plan.periods.flatMap(({ chapter_plans }) => chapter_plans);
    if (chapter) plan.periods = [{ chapter_plans: [{ ...chapter, duration: 3 }] }];
    return {
      usernames: ['nara', 'jussara'],
      values: ['3 aulas', '9 aulas'],
      async write(username, value) {
        const route = { screen: 'PlanningOverview', props: { syllabusId: plan.id } } as const;
        const phone = await openDevice(line, username, route);
        // The label carries the current number of lessons, so a pattern finds the button whether
        // it says 3 or 9.
        await phone.press(/^\d+ AULAS$/);
        await phone.press(value);
        return { phone, save: 'SALVAR' };
      },
      // Goes through `plan` on every call, because a save may put new periods or chapters in place
      // of the old ones.
      held: () => `${plan.periods[0]?.chapter_plans[0]?.duration} aulas`,
      address: 'PUT',
      sendAgain: ({ press }) => press('SALVAR'),
    };
  },

  'a deadline'(line) {
    // Empties the array in place, so whoever holds a reference to it sees it empty too. This has
    // to come before `giveClass`, whose activity the test needs.
    line.school.state.activities.splice(0);
    const activity = giveClass(line, {});
    return {
      usernames: ['caio', 'caio'],
      values: ['sexta-feira, 15', 'quinta-feira, 14'],
      async write(username, value) {
        const phone = await openClass(line, username);
        await phone.choose('Rios', 'Editar prazo');
        await phone.press('ENCERRAMENTO:');
        // Matches from the start of the label only, so the day is found whatever text follows it.
        await phone.press(new RegExp(`^${value}`));
        return { phone, save: 'Confirmar datas' };
      },
      // Characters 8 and 9 of the date are the day: '2030-01-14' gives '14', then 14, then
      // 'quinta-feira, 14'. Any other day, or no date at all, gives undefined, which equals
      // neither value.
      held: () => ({ 14: 'quinta-feira, 14', 15: 'sexta-feira, 15' })[Number(activity.end_date?.slice(8, 10))],
      address: '/reschedule',
    };
  },

  'the text of a post'(line) {
    const post = find(line.school.state.extraContents, { title: 'Roteiro do filtro' });
    async function edit(phone: Phone) {
      // Several menus may be on the screen; the last one is taken to be that of the post.
      const menu = phone.view().getAllByTestId('kebab').at(-1);
      if (menu) fireEvent.press(menu);
      await phone.wait();
      await phone.press('Editar');
    }
    return {
      usernames: ['caio', 'caio'],
      values: ['Tragam', 'Tragam areia'],
      async write(username, value) {
        const props = { syllabusId: post.syllabus_id, chapterId: post.chapter_id ?? '', initialTab: 'attachments' };
        // The cast lets the route through without a check of its props, so a change to the props
        // of that screen will show up here only when the test runs.
        const phone = await openDevice(line, username, { screen: 'ChapterOverview', props } as never);
        await phone.wait();
        await edit(phone);
        fireEvent.changeText(phone.view().getByLabelText('Descrição do Material'), value);
        return { phone, save: 'ENVIAR' };
      },
      held: () => post.text,
      address: 'PUT',
      // Opens the form anew and types nothing: what is sent is the text that the form kept from
      // the interrupted save.
      async sendAgain(phone) {
        await edit(phone);
        await phone.press('ENVIAR');
      },
    };
  },
};

/** Ends the session right after a save: the device no longer looks whether what it has saved still stands. */
async function signOut({ followLink, store }: Phone) {
  await followLink();
  // `act` lets React finish what the dispatch sets off before the test goes on. `void` drops the
  // result, so that `act` gets a synchronous callback.
  act(() => void store().dispatch({ type: 'LOGOUT_SUCCESS' }));
}

// The second person saves `before`, the first saves `after` and stays signed in, then the second
// sets `before` back. From there on only the watching device could change the value again, since
// the others have signed out.
test.each(Object.entries(shared))(
  '%s that somebody sets back stays so, whoever has their app open',
  async (_, open) => {
    const line = openLine();
    const { usernames, values, write, held } = open(line);
    const [first, second] = usernames;
    const [before, after] = values;
    async function save(username: string, value: string) {
      const { phone, save } = await write(username, value);
      await phone.press(save);
      expect(held()).toBe(value);
      return phone;
    }
    // Saves the first value through the app as well, so the later change back starts from a value
    // that was really stored once.
    await signOut(await save(second, before));
    const watching = await save(first, after);
    await watching.wait(8000);
    await signOut(await save(second, before));
    // The waits add up to 795 seconds, a little over 13 minutes. The value is checked after each
    // one, so a late repeat of the save is caught near the time it happens.
    for (const ms of [15_000, 60_000, 120_000, 600_000]) {
      await watching.wait(ms);
      expect(held()).toBe(before);
    }
    line.kill();
  },
);

test.each(Object.entries(shared))('nobody reads what became of %s whose writer has signed out', async (_, open) => {
  const line = openLine();
  const { usernames, values, write, address } = open(line);
  const { phone, save } = await write(usernames[0], values[1]);
  // Set after `write`, so that opening the screen is not slowed, and before the press, so that the
  // save is. The writer signs out while the reply is still due; the 60 seconds that follow outlast
  // its 10.
  line.fault({ kind: 'slow reply', ms: 10_000 }, address);
  await phone.press(save);
  await signOut(phone);
  await phone.wait(60_000);
  expect(phone.store().getState().notification).toBeNull();
  line.kill();
});

test.each(Object.entries(shared))(
  '%s that the app was saving as it died is no wish of the next day',
  async (_, open) => {
    const line = openLine();
    const { usernames, values, write, held, address, sendAgain } = open(line);
    const [before, after] = values;
    // Stores `before` from a device that then signs out, so the value expected after the crash is
    // known to have been held.
    const { phone: earlier, save } = await write(usernames[0], before);
    await earlier.press(save);
    expect(held()).toBe(before);
    await signOut(earlier);

    const { phone } = await write(usernames[0], after);
    // The request takes 20 seconds and the app is killed right after the press, so the save is cut
    // off on its way. The line then sleeps for 86,400,000 ms, one whole day, before the restart.
    line.fault({ kind: 'slow request', ms: 20_000 }, address);
    await phone.press(save);
    phone.kill();
    line.sleep(24 * 3_600_000);
    await phone.restart();
    await phone.wait(60_000);
    // Both facts are compared at once: the old value still stands, and the user is told to check.
    // A failure then shows the two side by side.
    expect([held(), phone.store().getState().notification?.message]).toEqual([
      before,
      expect.stringMatching(/^Você saiu enquanto o app salvava .* Confira se deu certo$/),
    ]);
    // A deadline has no `sendAgain`, so nothing is called and `before` must remain. For the
    // others, sending from the form must now store `after`.
    await sendAgain?.(phone);
    expect(held()).toBe(sendAgain ? after : before);
    line.kill();
  },
);
