/*
 * Plays the comment screen on pretend devices against a pretend school, with lia as a writer and
 * caio as a teacher. openThread opens the thread and returns the device with helpers that type,
 * press and look into the school's records. A test sets a fault on the line before the step that
 * should meet it. It then compares what the screen shows, what the field holds and what the school
 * has stored. Many cases turn on a comment that was stored though its writer never heard so: it
 * must be neither overwritten nor sent twice.
 */
import '@/actions/testing/pretendAll';
import { act, fireEvent } from '@testing-library/react-native';
import { logout } from '@/actions/login';
import { find } from '@/actions/testing/openAs';
import { openLine } from '@/actions/testing/openLine';
import { openDevice } from '@/app/testing/openDevice';
import { makeInterval } from '@/model/syllabi/fixtures';
import { device } from '@/platform/pretend/pretend';

const field = 'Adicione um comentário...';
const failure = 'Falha ao enviar comentário, verifique sua conexão.';

/** What 6º A says about the lesson in the laboratory, on the device of one of its people. */
async function openThread(username: string, prepare?: (line: ReturnType<typeof openLine>) => void, isByTags = false) {
  const line = openLine();
  const { state } = line.school;
  const material = find(state.extraContents, { title: 'Aula no laboratório' });
  const { id: studentGroupId, tag_ids } = find(state.studentGroups, { name: '6º A' });
  // The thread is picked by the ids alone, so the names may be fillers.
  const studentGroupTags = tag_ids.map((id) => ({ id, name: id, kindId: '' }));
  // Runs before the device opens, so that its changes to the school are there for the first fetch.
  prepare?.(line);
  // Passes the tags or the id, not both: with the id present, the tags' way to the thread would go
  // untested.
  const phone = await openDevice(line, username, {
    screen: 'CommentThread',
    props: {
      syllabusId: material.syllabus_id,
      commentThreadsResourceId: material.resource_thread_scope_id,
      ...(isByTags ? { studentGroupTags } : { studentGroupId }),
    },
  });
  /** The menus, one on each comment that may be deleted. */
  const menus = () => phone.view().queryAllByTestId('kebab');
  // Replaces the whole text of the field and sends nothing, which leaves an unsent comment behind.
  const type = (text: string) => fireEvent.changeText(phone.view().getByLabelText(field), text);
  return {
    ...phone,
    line,
    type,
    // Reads the field anew on each call, and throws if the field is not on the screen.
    typed: () => phone.view().getByLabelText(field).props.value,
    say: async (text: string) => {
      type(text);
      await phone.press('Enviar');
    },
    menus,
    /** Presses "Excluir" on the last comment that may be deleted. */
    async choose() {
      // If there is no menu, or it is disabled, no option opens and the press on "Excluir" below
      // throws. A later test counts on that.
      const menu = menus().at(-1);
      if (menu) fireEvent.press(menu);
      await phone.wait();
      await phone.press('Excluir');
    },
    // Gives one entry for each stored, undeleted comment with exactly this text, true if it
    // belongs to 6º A. So [true] means stored once in the right class, [] means not there, and
    // [true, true] would mean sent twice.
    said: (text: string) =>
      state.comments
        .filter((one) => one.text === text && !one.deleted)
        .map((one) => one.student_group_id === studentGroupId),
  };
}

test('a comment takes its place at the head of its thread, which is asked for once', async () => {
  const lia = await openThread('lia');
  // Counts only requests with this parameter in their path, which leaves out the sending of
  // comments.
  const asked = () => lia.line.takeReceived().filter(({ path }) => path.includes('resource_scope_id'));
  expect(asked()).toHaveLength(1);
  // The spaces around a text do not count: '   abc   ' is nine characters long but has three that
  // matter, and the button opens at 'abcd'.
  for (const [text, isReady] of [
    ['abc', false],
    ['   abc   ', false],
    ['abcd', true],
  ] as const) {
    lia.type(text);
    expect(lia.view().queryAllByRole('button', { name: 'Enviar', disabled: false })).toHaveLength(isReady ? 1 : 0);
  }
  // Though they do not count for the button, the spaces are kept in what is stored.
  await lia.say(' Eu levo a garrafa ');
  expect([lia.said(' Eu levo a garrafa '), lia.typed()]).toEqual([[true], '']);
  // The order matters here: the new comment, then an older one, then the notice. The s flag lets
  // the dots run across line breaks.
  expect(lia.look()).toMatch(/ Eu levo a garrafa .*Então levo uma pequena.*Comentário enviado com sucesso\./s);
});

/** Sends a comment that reaches the class. The reply is lost, and so is the app's look for the comment. */
async function sayUnheard(lia: Awaited<ReturnType<typeof openThread>>, text: string) {
  // A delay of 0 ms does no harm to the request it meets, which leaves the loss for another one.
  lia.line.fault({ kind: 'slow reply', ms: 0 }, 'resource_scope_id');
  lia.line.fault({ kind: 'lost request' }, 'resource_scope_id');
  lia.line.fault({ kind: 'lost reply' }, '/comments/');
  await lia.say(text);
  // The cases below start from this state: the app reports a failure and keeps the text, although
  // the school has stored it.
  expect([lia.sees(failure), lia.typed()]).toEqual([true, text]);
}

// Each case ends at the same point: 'Eu levo' is stored and 'E a tampa?' stands unsent in the
// field. The shared body then sends the second one.
test.each<[string, (lia: Awaited<ReturnType<typeof openThread>>) => Promise<unknown>]>([
  [
    'had its reply lost',
    async (lia) => {
      // Only the reply is lost here. The app can still find its comment in the thread, so it
      // reports success and empties the field.
      lia.line.fault({ kind: 'lost reply' }, '/comments/');
      await lia.say('Eu levo');
      expect([lia.sees('Comentário enviado com sucesso.'), lia.typed()]).toEqual([true, '']);
      lia.type('E a tampa?');
    },
  ],
  [
    'stands in its field until the thread is opened again',
    async (lia) => {
      await sayUnheard(lia, 'Eu levo');
      await lia.leave();
      await lia.press('Início');
      // The reopened thread shows the comment, so its text must be gone from the field, where it
      // could be sent again.
      expect([lia.sees('Eu levo'), lia.typed()]).toEqual([true, '']);
      lia.type('E a tampa?');
    },
  ],
  [
    'still stands in its field, and the next one is typed over it',
    async (lia) => {
      await sayUnheard(lia, 'Eu levo');
      lia.type('E a tampa?');
    },
  ],
  [
    'still stands in its field, which is emptied',
    async (lia) => {
      await sayUnheard(lia, 'Eu levo');
      lia.type('');
      await lia.wait();
      // Emptying the field must not bring the sent text back into it.
      expect([lia.sees('Eu levo'), lia.typed()]).toEqual([true, '']);
      lia.type('E a tampa?');
    },
  ],
  [
    'is found later, while the next one is typed over it',
    async (lia) => {
      await sayUnheard(lia, 'Eu levo');
      lia.type('E a tampa?');
      // Nobody presses anything in these 200 seconds: the app has to find the comment by itself,
      // withdraw the failure and leave the newer text alone.
      await lia.wait(200_000);
      expect([lia.sees('Eu levo'), lia.sees(failure), lia.typed()]).toEqual([true, false, 'E a tampa?']);
    },
  ],
  [
    'is found later, after the next one was left in the field',
    async (lia) => {
      await sayUnheard(lia, 'Eu levo');
      lia.type('E a tampa?');
      await lia.leave();
      await lia.press('Início');
      // Finding the first comment must not clear the field, which now holds another one.
      expect([lia.sees('Eu levo'), lia.typed()]).toEqual([true, 'E a tampa?']);
    },
  ],
  [
    'is just being looked for, for the last time',
    async (lia) => {
      await sayUnheard(lia, 'Eu levo');
      // A look that starts in the 10 seconds after this wait takes 15 for its reply. The next
      // comment is thus typed while that look is still under way.
      await lia.wait(170_000);
      lia.line.fault({ kind: 'slow reply', ms: 15_000 }, 'resource_scope_id');
      await lia.wait(10_000);
      lia.type('E a tampa?');
    },
  ],
])('a comment that the class has read stays beside the next one, though it %s', async (_, goOn) => {
  const lia = await openThread('lia');
  await goOn(lia);
  await lia.press('Enviar');
  // Leaves 400 seconds for any late look or repeated sending, so that a double would show in the
  // counts below.
  await lia.wait(400_000);
  expect([lia.said('Eu levo'), lia.said('E a tampa?'), lia.typed()]).toEqual([[true], [true], '']);
});

test.each([
  ['presses again', 'Eu levo a faca', []],
  ['corrects it', 'Eu levo a colher', [true]],
])('what a teacher takes out stays out, though its writer, who heard of nothing, %s', async (_, text, said) => {
  // The second round also replaces the text of the deleted comment, so the app cannot recognise it
  // by its text.
  for (const left of ['Eu levo a faca', 'Deletado']) {
    const lia = await openThread('lia');
    await sayUnheard(lia, 'Eu levo a faca');
    const { state } = lia.line.school;
    // Changes the stored record in place. The last check makes sure that it is still in the list
    // and was not replaced.
    const gone = Object.assign(find(state.comments, { text: 'Eu levo a faca' }), { text: left, deleted: true });
    await lia.say(text);
    await lia.wait(400_000);
    // said leaves out deleted comments. Pressing again with the same text must therefore give [],
    // while a corrected text is a new comment and gives [true].
    expect([state.comments.includes(gone), lia.said(text), lia.typed()]).toEqual([true, said, '']);
  }
});

test('a comment that did not arrive waits in its field, and is sent as it was corrected', async () => {
  const lia = await openThread('lia');
  // Unlike a lost reply, a lost request never reaches the school. Nothing is stored, so the
  // corrected text is the only one that may arrive.
  lia.line.fault({ kind: 'lost request' }, '/comments/');
  await lia.say('E a tmpa');
  await lia.leave();
  await lia.press('Início');
  expect(lia.typed()).toBe('E a tmpa');
  await lia.say('E a tampa');
  expect([lia.said('E a tampa'), lia.said('E a tmpa')]).toEqual([[true], []]);
});

test.each<[string, (lia: Awaited<ReturnType<typeof openThread>>) => unknown]>([
  ['an early "Voltar"', (lia) => lia.leave().then(() => lia.press('Início'))],
  ['a link', (lia) => lia.followLink().then(() => lia.press('Início'))],
  [
    'an empty battery',
    async (lia) => {
      // The kill comes without any sign to the app, so only what it saved during these 12 seconds
      // can come back.
      await lia.wait(12_000);
      lia.kill();
      await lia.restart();
    },
  ],
  [
    'a kill while the app is hidden',
    async (lia) => {
      // Here the app hears that it goes to the background, and has just a short wait to save the
      // text before the kill.
      act(() => device.state('background'));
      await lia.wait();
      lia.kill();
      act(() => device.state('active'));
      await lia.restart();
    },
  ],
])('a comment that was not sent yet is still in its field after %s, and is sent once', async (_, leave) => {
  const lia = await openThread('lia');
  lia.type('Eu levo');
  await leave(lia);
  expect([lia.typed(), lia.said('Eu levo')]).toEqual(['Eu levo', []]);
  // The text is changed before it is sent. If the first version had gone out on its own, said
  // would find it.
  await lia.say('Eu levo duas');
  expect([lia.typed(), lia.said('Eu levo'), lia.said('Eu levo duas')]).toEqual(['', [], [true]]);
});

test('whoever leaves while their comment is sent hears that it did not arrive', async () => {
  const lia = await openThread('lia');
  // The work would take 900 seconds and the test waits 60, so the failure must be told long before
  // the work ends.
  lia.line.fault({ kind: 'late work', ms: 900_000, isSilent: true }, '/comments/');
  await lia.say('Eu levo');
  await lia.leave();
  await lia.wait(60_000);
  // The thread is closed by now, so the failure is looked for in the store's notification and not
  // on its screen.
  expect(lia.store().getState().notification?.message).toBe(failure);
});

test('a comment that was not sent yet is set aside for its writer at a sign-out', async () => {
  const lia = await openThread('lia');
  lia.type('Eu levo');
  await act(() => lia.line.waitFor(lia.store().dispatch(logout())));
  await lia.wait();
  // The text must leave the shared place for unsent comments and lie under its writer's
  // membership, where the next person to sign in does not get it.
  const { setAside, unsentComments } = lia.store().getState();
  expect(unsentComments).toEqual({});
  expect(Object.values(setAside[lia.user.membershipId ?? '']?.unsentComments ?? {})).toMatchObject([
    { text: 'Eu levo' },
  ]);
});

test('a link that names the class by its tags opens the same thread', async () => {
  // The third argument opens the thread by tags. Seeing an older comment proves that it is the
  // same thread and not a new, empty one.
  const lia = await openThread('lia', undefined, true);
  expect(lia.sees('Então levo uma pequena também.')).toBe(true);
  await lia.say('Eu também levo');
  expect(lia.said('Eu também levo')).toEqual([true]);
});

test('who may delete what, and when', async () => {
  const lia = await openThread('lia');
  expect(lia.menus()).toHaveLength(0);
  // Only a comment of one's own brings lia a menu: the count goes from 0 to 1.
  await lia.say('Eu levo');
  expect(lia.menus()).toHaveLength(1);
  const caio = await openThread('caio');
  // Caio may delete his own comments, and all that students wrote.
  expect(caio.menus()).toHaveLength(6);
  // Months count from 0 here, so this runs from 1 February 2025 to 1 January 2026. With it chosen
  // the thread is read-only: the menus and the field both go.
  const interval = makeInterval({ startDate: new Date(2025, 1, 1), endDate: new Date(2026, 0, 1) });
  act(() => void caio.store().dispatch({ type: 'SELECT_SYLLABUS_INTERVAL', interval }));
  await caio.wait();
  expect([caio.menus().length, caio.view().queryByLabelText(field)]).toEqual([0, null]);
});

test('who may say nothing there any more is not told to look after the line', async () => {
  const lia = await openThread('lia');
  // A refusal with 403 will not change on a second try, so no retry is offered. The text stays in
  // the field for its writer.
  lia.line.fault({ kind: 'refusal', status: 403, body: { error: 'forbidden' } }, '/comments/');
  await lia.say('Eu levo');
  expect([lia.sees('Esta conversa não está mais disponível para você.'), lia.typed()]).toEqual([true, 'Eu levo']);
  expect(lia.sees('Tentar Novamente')).toBe(false);
});

test('a teacher takes out a comment; what could not be deleted is asked about again', async () => {
  const caio = await openThread('caio');
  expect(caio.sees('Comentários da Turma 6º A')).toBe(true);
  await caio.choose();
  expect(caio.sees('Deseja excluir o comentário?')).toBe(true);
  // Set after the question is open, so that it meets the deletion itself.
  caio.line.fault({ kind: 'lost request' }, '/comments/');
  await caio.press('Excluir');
  const deletionFailed = () => caio.sees('Falha ao excluir comentário, verifique sua conexão.');
  expect(deletionFailed()).toBe(true);
  // The question is there again after the failure, and cancelling it takes the failure notice away
  // as well.
  await caio.press('Cancelar');
  expect(deletionFailed()).toBe(false);
  await caio.choose();
  caio.line.fault({ kind: 'lost request' }, '/comments/');
  await caio.press('Excluir');
  // The notice's button runs the same confirm as the question, so the chosen comment must still be
  // remembered after a failure.
  await caio.press('Tentar Novamente');
  expect([caio.sees('Pode ser garrafa de suco?'), caio.said('Pode ser garrafa de suco?')]).toEqual([false, []]);
  expect(caio.sees('Comentário excluído.')).toBe(true);
});

test('a comment that somebody else deletes during the question leaves the other menus open', async () => {
  const caio = await openThread('caio');
  await caio.choose();
  // Changed at the school alone. The app learns of it from the fetch that follows caio's own new
  // comment.
  find(caio.line.school.state.comments, { text: 'Pode ser garrafa de suco?' }).deleted = true;
  await caio.say('Pode ser, sim');
  expect(caio.sees('Deseja excluir o comentário?')).toBe(false);
  // This would throw if the menus were still disabled by the question that has gone.
  await caio.choose();
  expect(caio.sees('Deseja excluir o comentário?')).toBe(true);
});

test('while one comment is being deleted no question about another can open, and be closed by the late reply', async () => {
  const caio = await openThread('caio');
  // Holds the reply back for 20 seconds, so that the steps up to the second choose happen while
  // the deletion is under way.
  caio.line.fault({ kind: 'slow reply', ms: 20_000 }, 'DELETE');
  await caio.choose();
  await caio.press('Excluir');
  await caio.wait(5000);
  // Coming back from the background brings the thread up to date: the comment is gone from it,
  // though the reply is still out.
  act(() => device.state('background'));
  act(() => device.state('active'));
  await caio.wait();
  expect(caio.sees('Pode ser garrafa de suco?')).toBe(false);
  // The menu is disabled, so its option never opens. Without that, the late reply would close a
  // question about another comment.
  await expect(caio.choose()).rejects.toThrow('Nobody sees Excluir');
  await caio.wait(20_000);
  await caio.choose();
  expect(caio.sees('Deseja excluir o comentário?')).toBe(true);
});

test('of 500 comments few are drawn', async () => {
  const lia = await openThread('lia', ({ school: { state } }) => {
    const [one] = state.comments;
    if (!one) throw new Error('Nobody has said anything');
    // The copies keep the first comment's class and date and differ in id and text. The ids must
    // differ because the list uses them as keys.
    const more = Array.from({ length: 500 }, (_, index) => ({
      ...one,
      comment_id: `c${index}`,
      text: `Texto ${index}`,
    }));
    state.comments.push(...more);
  });
  // Counts cards by their date line, which all the copies share.
  const drawn = lia.view().queryAllByText(/^Ontem, às/).length;
  // The lower bound shows that the list was drawn at all, the upper one that it draws only the
  // rows near the screen. It starts with 10.
  expect(drawn).toBeGreaterThan(5);
  expect(drawn).toBeLessThan(30);
});
