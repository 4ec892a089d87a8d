/*
 * Plays the homework wizard against a pretend school whose line can lose, delay or refuse
 * requests. Most tests open the wizard, lay a fault on the line, press a button and let time pass;
 * then they compare the notice on the screen with what the school holds. The rules under test are
 * that a class gets the homework once, that a draft is neither lost nor left over, and that the
 * teacher is told which classes have it already. The first import is there for its effects alone
 * and runs ahead of the others.
 */
import '@/actions/testing/pretendAll';
import { act, fireEvent } from '@testing-library/react-native';
import { range } from 'es-toolkit';
import { sync } from '@/actions/activities/activitySync';
import { find } from '@/actions/testing/openAs';
import { type Fault, openLine } from '@/actions/testing/openLine';
import { device } from '@/platform/pretend/pretend';
import { openWizard } from './testing/openWizard';

type Wizard = Awaited<ReturnType<typeof openWizard>>;

const upsert = '/activities/bulk-upsert';
const list = '/activities/all-i-have-access';
const saved = 'Sua atividade foi salva';
const failed = 'Erro ao salvar sua tarefa.';
/**
 * Longer than the slowest fault here, the 100 seconds of `silence`, so a wait of this length also
 * shows what arrives late.
 */
const fiveMinutes = 300_000;

/** Opens the last page of the wizard, with two questions for two classes. */
async function openSummary(line = openLine()) {
  const caio = await openWizard({ line });
  await caio.tick(1, 3);
  await caio.toClasses('Em casa');
  await caio.schedule('6º A', '6º C');
  await caio.press('CONTINUAR');
  return caio;
}

const bothClasses = ['6º A', '6º C'];
const haveIt = '6º A e 6º C já receberam';
/**
 * Gives one entry for each item held, so a class that got the homework twice would be listed twice
 * and fail the comparison.
 */
const readPlaces = (caio: Wizard) => caio.held().map(({ to }) => to);

const lostReply: Fault = { kind: 'lost reply' };
/** The school gets the next homework, and the app hears nothing of it. */
function breakLine({ line }: Wizard) {
  // A lost reply alone still ends well, because the app can read the list. So the list is
  // disturbed as well: one reply passes without delay, then a request is lost.
  line.fault(lostReply, upsert);
  line.fault({ kind: 'slow reply', ms: 0 }, list);
  line.fault({ kind: 'lost request' }, list);
}
/**
 * The school does the work only after 100 seconds and gives no sign until then. By that time the
 * app has reported a failure.
 */
const silence: Fault = { kind: 'late work', ms: 100_000, isSilent: true };
const trouble: Fault = { kind: 'refusal', status: 500 };
const refusal: Fault = { kind: 'refusal', status: 400, body: { error: 'bad_field' } };

// `hasArrived` tells whether the school already has the homework when the app reports the failure;
// `pause` is how long the teacher then waits before the next press.
describe.each<[name: string, fault: Fault, hasArrived: boolean, pause: number]>([
  ['after the line broke', lostReply, true, 0],
  ['five minutes after the line broke', lostReply, true, fiveMinutes],
  ['after no answer', silence, false, 0],
  ['five minutes after no answer', silence, false, fiveMinutes],
  ['after trouble at the school', trouble, false, 0],
  ['five minutes after a refusal', refusal, false, fiveMinutes],
])('%s', (_, fault, hasArrived, pause) => {
  // Brings the wizard to a reported failure and checks both sides of it: the notice is the same in
  // all rows, but what the school holds is not.
  async function fail() {
    const caio = await openSummary();
    if (hasArrived) breakLine(caio);
    else caio.line.fault(fault, upsert);
    await caio.press('Concluir criação');
    // Enough for the app to give up on a silent line, yet well short of the 100 seconds after
    // which the school does the work. So the silent rows still hold nothing here.
    await caio.wait(40_000);
    expect([caio.readNotice(), readPlaces(caio)]).toEqual([failed, hasArrived ? bothClasses : []]);
    await caio.wait(pause);
    return caio;
  }

  test('a second press gives each class one homework, and leaves no draft', async () => {
    const caio = await fail();
    await caio.press('Concluir criação');
    expect([caio.readNotice(), caio.sees('Início')]).toEqual([saved, true]);
    // In the row with no answer and no pause, the first request is still on its way at the second
    // press. This wait lets it arrive, and it must not add a second homework.
    await caio.wait(fiveMinutes);
    expect(readPlaces(caio)).toEqual(bothClasses);
  });

  test('a draft takes no homework away, names who has it, and gives no class a second one', async () => {
    const caio = await fail();
    await caio.press('salvar como rascunho');
    await caio.answer('Ok');
    // Whether the classes have the homework when the draft is saved. After silence that depends on
    // the pause: 40 seconds are too short for the 100 that the school needs, while 40 plus 300 are
    // enough.
    const isThere = hasArrived || (fault === silence && pause > 0);
    expect([caio.readNotice(), caio.sees('Início')]).toEqual([isThere ? `${saved}. ${haveIt}` : saved, true]);
    await caio.wait(fiveMinutes);
    // By now the silent request has arrived with either pause, whereas the refused ones never
    // will.
    const given = hasArrived || fault === silence ? bothClasses : [];
    // The notice of the saved draft names the classes that have the homework. If they get it only later, another notice
    // names them.
    const told = isThere ? `${saved}. ${haveIt}` : given.length > 0 ? `${haveIt} sua atividade` : saved;
    expect([readPlaces(caio), caio.readNotice()]).toEqual([[...given, 'draft'], told]);

    // The draft is now given to 6º A alone. If both classes had the homework, the list must stay
    // as it was, with no second one for 6º A; otherwise 6º A gets its first. Either way the draft
    // is gone.
    await caio.reopenDraft();
    await caio.schedule('6º A');
    await caio.press('CONTINUAR');
    await caio.press('Concluir criação');
    await caio.wait(fiveMinutes);
    expect(readPlaces(caio)).toEqual(given.length > 0 ? bothClasses : ['6º A']);
  });
});

test.each<[name: string, fault: Fault, pause: number]>([
  ['was refused to', refusal, 0],
  ['never reached', { kind: 'lost request' }, fiveMinutes],
])('a draft that %s its classes is kept in the place of its older version', async (_, fault, pause) => {
  // A draft with this situation opens where the classes are scheduled, so no questions are ticked
  // first.
  const caio = await openWizard({ draft: { intended_situation: 'home' } });
  await caio.schedule('6º A');
  await caio.press('CONTINUAR');
  caio.line.fault(fault, upsert);
  await caio.press('Concluir criação');
  expect(caio.readNotice()).toBe(failed);
  await caio.press('salvar como rascunho');
  await caio.answer('Ok');
  await caio.wait(pause);
  // A single 'draft' shows that the saved one took the place of the older one instead of lying
  // beside it.
  expect([caio.readNotice(), readPlaces(caio)]).toEqual([saved, ['draft']]);
});

test('a lost reply is no failure, and no draft is left', async () => {
  const caio = await openSummary();
  // Only this reply is lost and the list stays readable, unlike in `breakLine`, so the same press
  // ends in success.
  caio.line.fault(lostReply, upsert);
  await caio.press('Concluir criação');
  expect([caio.readNotice(), caio.sees('Início')]).toEqual([saved, true]);
  await caio.wait(fiveMinutes);
  expect(readPlaces(caio)).toEqual(bothClasses);
});

/** The line to a school where Caio has given homework for years. */
function openOldSchool() {
  const line = openLine();
  const { activities } = line.school.state;
  // Copies a homework that the school already has, so that the old ones have all its fields, and
  // moves it to dates in the past.
  const old = {
    ...find(activities, { is_draft: false }),
    start_date: '2024-05-01T07:00:00',
    end_date: '2024-05-08T22:00:00',
  };
  // Each copy needs its own id, or the 430 would count as one homework.
  for (const place of range(430)) activities.push({ ...old, id: `old ${place}` });
  return line;
}

test('a teacher of many years gives homework on a line of 20 kB/s, too', async () => {
  const line = openOldSchool();
  const caio = await openSummary(line);
  // The line slows down only once the last page is open, so the limit bears on the saving alone.
  // In the 20 seconds below it carries about 400 kB, which leaves some 930 bytes for each of the
  // 430 old homeworks if all were fetched.
  line.setSpeed(20_000);
  await caio.press('Concluir criação');
  await caio.wait(20_000);
  expect([caio.readNotice(), readPlaces(caio)]).toEqual([saved, bothClasses]);
});

test('a teacher of many years keeps a draft again on a line of 20 kB/s, too', async () => {
  const line = openOldSchool();
  const caio = await openWizard({ line, draft: { intended_situation: 'home' } });
  // Two steps back lead from the classes to the questions, where the draft can be changed.
  for (let page = 0; page < 2; page += 1) await caio.back();
  // The draft had two questions; the third one is how the test tells the newly saved draft from
  // the old.
  await caio.tick(3);
  line.setSpeed(20_000);
  await caio.press('Voltar à tela anterior');
  await caio.answer('Ok');
  await caio.wait(20_000);
  expect([caio.readNotice(), caio.held()]).toEqual([saved, [expect.objectContaining({ to: 'draft', questions: 3 })]]);
});

test('a class that is taken out before the first request arrives has it all the same, and is named then', async () => {
  const caio = await openSummary();
  caio.line.fault(silence, upsert);
  await caio.press('Concluir criação');
  // The app has given up by now, but the first request, which names both classes, is still to be
  // carried out.
  await caio.wait(40_000);
  await caio.press('Voltar ao passo anterior');
  await caio.press('Não enviar para 6º C');
  await caio.press('CONTINUAR');
  await caio.press('Concluir criação');
  // The second request names 6º A alone, and at this moment that is all the school has.
  expect([caio.readNotice(), readPlaces(caio)]).toEqual([saved, ['6º A']]);
  await caio.wait(fiveMinutes);
  // The first request has now arrived: 6º C gets the homework after all and is named in a notice
  // of its own, while 6º A must not get a second one.
  expect([caio.readNotice(), readPlaces(caio)]).toEqual(['6º C já recebeu sua atividade', bothClasses]);
});

describe('a draft that lies on two devices', () => {
  const earlier = '2026-04-20T10:00:00';
  const draft = { created_at: `${earlier}Z`, start_date: earlier, end_date: earlier };
  // Passing the line of another wizard puts a second device at the same school, with the same
  // draft.
  async function openDraft(line = openLine()) {
    const caio = await openWizard({ line, draft });
    await caio.toClasses('Em casa');
    await caio.schedule('6º A');
    await caio.press('CONTINUAR');
    return caio;
  }

  test('is none any more once a class has it', async () => {
    const caio = await openDraft();
    await caio.press('Concluir criação');
    expect([caio.readNotice(), readPlaces(caio)]).toEqual([saved, ['6º A']]);
  });

  test('takes no day from a class that has got it for later from the other one', async () => {
    const tablet = await openDraft();
    // The phone must open the draft before the tablet gives it away, so that it works from a list
    // that is out of date.
    const phone = await openDraft(tablet.line);
    await tablet.press('Concluir criação');
    const { activities } = tablet.line.school.state;
    const later = { start_date: '2026-05-20T10:00:00', end_date: '2026-05-25T23:00:00' };
    // The last entry is the homework that the tablet has just given. Its dates are moved as if the
    // teacher had changed them there.
    Object.assign(find(activities, { id: activities.at(-1)?.id }), later);
    await phone.press('Concluir criação');
    // The phone must neither add a second homework nor put back its own earlier dates. Matching an
    // array checks its length, too.
    expect(phone.held()).toMatchObject([{ to: '6º A', until: later.end_date }]);
  });
});

test('a class that is taken out after the line broke has it all the same, and is named', async () => {
  const caio = await openSummary();
  breakLine(caio);
  await caio.press('Concluir criação');
  await caio.wait(40_000);
  await caio.press('Voltar ao passo anterior');
  await caio.press('Não enviar para 6º C');
  await caio.press('CONTINUAR');
  await caio.press('Concluir criação');
  // Both classes had the homework before 6º C was taken out, so the class is named together with
  // the success and not in a later notice, as it is when the request arrives late.
  expect([caio.readNotice(), readPlaces(caio)]).toEqual([`${saved}. 6º C já recebeu`, bothClasses]);
});

test.each([
  ['the rest get it', 'Concluir criação', saved, ['6º A']],
  ['a draft is kept', 'salvar como rascunho', `${saved}. 6º A já recebeu`, ['6º A', 'draft']],
])('a class that was deleted meanwhile is named, and takes nothing from the others when %s', async (...outcome) => {
  const [, press, notice, places] = outcome;
  const caio = await openSummary();
  const { state } = caio.line.school;
  // The class goes after it was picked in the wizard, so the app learns of it only from the answer
  // to its request.
  state.studentGroups = state.studentGroups.filter(({ name }) => name !== '6º C');
  await caio.press('Concluir criação');
  // The notice speaks of the missing class alone, but 6º A has got its homework from this same
  // press. That is why the notice of the draft names 6º A in the second row.
  expect(caio.readNotice()).toBe('6º C não existe mais. Confira as turmas');
  await caio.press(press);
  // Keeping a draft asks for a confirmation first; giving the homework doesn't.
  if (places.includes('draft')) await caio.answer('Ok');
  await caio.wait(fiveMinutes);
  expect([caio.readNotice(), readPlaces(caio)]).toEqual([notice, places]);
});

test('classes whose homework was deleted on a computer are no longer named when its draft is kept again', async () => {
  const caio = await openSummary();
  breakLine(caio);
  await caio.press('Concluir criação');
  await caio.press('salvar como rascunho');
  await caio.answer('Ok');
  expect(caio.readNotice()).toBe(`${saved}. ${haveIt}`);
  await caio.wait(fiveMinutes);
  const { state } = caio.line.school;
  // Keeps just the draft at the school, as if the homework of both classes had been deleted
  // elsewhere.
  state.activities = state.activities.filter((one) => one.is_draft);
  await caio.reopenDraft();
  for (let page = 0; page < 2; page += 1) await caio.back();
  // A change to the questions, so that leaving the wizard saves the draft again. Its notice must
  // go by what the school has now, not by what it had at the first save.
  await caio.tick(2);
  await caio.press('Voltar à tela anterior');
  await caio.answer('Ok');
  expect([caio.readNotice(), readPlaces(caio)]).toEqual([saved, ['draft']]);
});

describe('an older draft that becomes homework', () => {
  async function openDraft() {
    const caio = await openWizard({ draft: { intended_situation: 'home' } });
    await caio.schedule('6º A', '6º C');
    await caio.press('CONTINUAR');
    return caio;
  }
  // The fault has to hold the request up for longer than the press takes, so that the app is
  // killed while it is under way. `path` picks which request that is.
  async function dieWhileGiving(caio: Wizard, fault: Fault, path = upsert) {
    caio.line.fault(fault, path);
    await caio.press('Concluir criação');
    caio.kill();
  }

  // The three moments are before the school has the homework, after it has it but before the app
  // knows, and when just the old draft is left to delete. After a restart each must end in the
  // same state.
  test.each<[name: string, fault: Fault, path: string]>([
    ['the school has not got it yet', { kind: 'slow request', ms: 10_000 }, upsert],
    ['the reply is under way', { kind: 'slow reply', ms: 10_000 }, upsert],
    ['the draft is about to go', { kind: 'slow request', ms: 10_000 }, 'DELETE'],
  ])('is there once in each class, and no draft any more, when the app dies while %s', async (_, fault, path) => {
    const caio = await openDraft();
    await dieWhileGiving(caio, fault, path);
    await caio.restart();
    await caio.wait(fiveMinutes);
    expect(readPlaces(caio)).toEqual(bothClasses);
  });

  test('is a draft again, and its teacher hears of it, when the app died a day ago', async () => {
    const caio = await openDraft();
    await dieWhileGiving(caio, { kind: 'slow request', ms: 10_000 });
    // A full day, 24 times 3,600,000 ms. After so long the app no longer gives the homework by
    // itself: the draft stays, and the teacher is asked to look.
    caio.line.sleep(24 * 3_600_000);
    await caio.restart();
    await caio.wait(fiveMinutes);
    const notice = 'Você saiu enquanto o app salvava uma atividade para as turmas. Confira se deu certo';
    expect([readPlaces(caio), caio.readNotice()]).toEqual([['draft'], notice]);
  });

  test('stays deleted where a computer deletes it after the app died', async () => {
    const caio = await openDraft();
    await dieWhileGiving(caio, { kind: 'slow reply', ms: 10_000 });
    await caio.restart();
    // Lets the restarted app finish giving the homework, so that the deletion below comes after
    // it.
    await caio.wait(10_000);
    expect(readPlaces(caio)).toEqual(bothClasses);
    // Empties the school's own array in place. Whatever the app still does in the next five
    // minutes must not bring the homework back.
    caio.line.school.state.activities.splice(0);
    await caio.wait(fiveMinutes);
    expect(readPlaces(caio)).toEqual([]);
  });

  test('is no draft any more, also when the line breaks as that goes', async () => {
    const caio = await openDraft();
    // Only the removal of the old draft fails. The classes already have their homework, so the
    // notice reports success, and the draft goes later without another press.
    caio.line.fault({ kind: 'lost request' }, 'DELETE');
    await caio.press('Concluir criação');
    expect([caio.readNotice(), readPlaces(caio)]).toEqual([saved, [...bothClasses, 'draft']]);
    await caio.wait(fiveMinutes);
    expect(readPlaces(caio)).toEqual(bothClasses);
  });

  test('stays a draft, too, where its teacher has changed it since the app died', async () => {
    const caio = await openDraft();
    await dieWhileGiving(caio, { kind: 'slow request', ms: 10_000 });
    // The line goes down before the restart, or the app would finish the interrupted work before
    // the teacher can change the draft.
    caio.line.setOnline(false);
    await caio.restart();
    caio.setOnline(false);
    for (let page = 0; page < 2; page += 1) await caio.back();
    // Question 1 was in the draft, so this tick takes it out and leaves one of two.
    await caio.tick(1);
    await caio.press('Voltar à tela anterior');
    await caio.answer('Ok');
    caio.setOnline(true);
    await caio.wait(60_000);
    // The classes get the two questions that were there when the teacher pressed, while the draft
    // keeps the later change. Deleting it as a leftover would lose that change.
    expect(caio.held()).toMatchObject([
      { to: '6º A', questions: 2 },
      { to: '6º C', questions: 2 },
      { to: 'draft', questions: 1 },
    ]);
  });
});

test('two quick presses send once, and the wizard closes under a screen that was opened meanwhile', async () => {
  const caio = await openSummary();
  // The slow reply keeps the saving under way while the button is pressed again and another screen
  // opens.
  caio.line.fault({ kind: 'slow reply', ms: 10_000 }, upsert);
  const button = caio.view().getByText('Concluir criação');
  fireEvent.press(button);
  fireEvent.press(button);
  await caio.openAnother();
  await caio.wait(10_000);
  const sent = caio.line.takeReceived().filter(({ path }) => path.includes(upsert));
  expect([sent.length, readPlaces(caio), caio.readNotice()]).toEqual([1, bothClasses, saved]);
  // The wizard is gone, but the start page isn't shown either: closing must leave the screen that
  // was opened on top where it is.
  expect([caio.sees('Resumo'), caio.sees('Início')]).toEqual([false, false]);
});

test('without a line nothing is sent until it is back', async () => {
  const caio = await openSummary();
  caio.setOnline(false);
  await caio.press('Concluir criação');
  // A retry while still offline must change nothing; the same button works once the line is back.
  await caio.press('Tentar novamente');
  expect([caio.sees(/Não é possível criar/), readPlaces(caio)]).toEqual([true, []]);
  caio.setOnline(true);
  await caio.press('Tentar novamente');
  expect([caio.sees('Início'), readPlaces(caio)]).toEqual([true, bothClasses]);
});

test('no draft is left when the screens are replaced while the homework is on its way', async () => {
  const caio = await openSummary();
  caio.line.fault({ kind: 'slow request', ms: 10_000 }, upsert);
  await caio.press('Concluir criação');
  // Replaces the screens ten seconds or less into the request, so the wizard goes before it hears
  // of a success. It must not take that for leaving with unsaved work and keep a draft.
  await caio.followLink();
  await caio.wait(fiveMinutes);
  expect(readPlaces(caio)).toEqual(bothClasses);
});

describe('a draft that a computer has given to a class since the list was fetched', () => {
  /** Gives a class the chapter's draft: that of the sample school, or the one that this device has sent. */
  function giveOnComputer({ line, chapterId }: Wizard, className: string) {
    const { activities, studentGroups } = line.school.state;
    const draft = activities.find((one) => one.is_draft && one.chapter_ids.includes(chapterId));
    const group = studentGroups.find(({ name }) => name === className);
    // Turns the draft itself into the homework of the class, so its id now belongs to that class.
    // If there is no draft, the change goes to a throwaway object and the school stays as it is.
    Object.assign(draft ?? {}, { is_draft: false, student_group_id: group?.id });
  }
  async function openGivenDraft() {
    const caio = await openWizard({ draft: { intended_situation: 'home' } });
    // Done once the wizard is open, so the app still takes the item for a draft.
    giveOnComputer(caio, '6º B');
    await caio.schedule('6º A');
    return caio;
  }

  test('stays with it when other classes get theirs', async () => {
    const caio = await openGivenDraft();
    await caio.press('CONTINUAR');
    await caio.press('Concluir criação');
    await caio.wait(fiveMinutes);
    // 6º A gets a homework of its own. Using the old draft's item for it, or deleting that as a
    // leftover, would take the homework from 6º B.
    expect([caio.readNotice(), readPlaces(caio)]).toEqual([`${saved}. 6º B já recebeu`, ['6º A', '6º B']]);
  });

  // In the first row the class isn't among those scheduled here, so it is named as a third one. In
  // the second it is, and it must end up with one homework and no extra notice.
  test.each([
    ['stays with it, also when the school had got it from here', '6º B', '. 6º B já recebeu', ['6º A', '6º B', '6º C']],
    ['is there once when that class gets it from here, too', '6º C', '', bothClasses],
  ])('%s', async (_, className, news, places) => {
    const caio = await openSummary();
    // Leaving the app and syncing sends the unfinished homework to the school as a draft, which
    // the computer can then give away.
    await act(async () => device.state('background'));
    act(() => device.state('active'));
    await act(() => caio.line.waitFor(caio.store().dispatch(sync())));
    expect(readPlaces(caio)).toEqual(['draft']);
    giveOnComputer(caio, className);
    await caio.press('Concluir criação');
    await caio.wait(fiveMinutes);
    expect([caio.readNotice(), readPlaces(caio)]).toEqual([saved + news, places]);
  });

  test('stays with it when the draft is kept', async () => {
    const caio = await openGivenDraft();
    for (let page = 0; page < 2; page += 1) await caio.back();
    await caio.tick(3);
    await caio.press('Voltar à tela anterior');
    await caio.answer('Ok');
    await caio.wait(fiveMinutes);
    // Saving must not write over the item that 6º B now has, so the changed questions are kept as
    // a new draft beside it.
    expect([caio.readNotice(), readPlaces(caio)]).toEqual([`${saved}. 6º B já recebeu`, ['6º B', 'draft']]);
  });
});
