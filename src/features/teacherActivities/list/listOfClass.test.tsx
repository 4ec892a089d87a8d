/*
 * Tests the list of a class through the whole app on a pretended device and school. One test
 * counts how often cards are drawn, one feeds in odd activities, one takes away the period, and
 * one lets a list arrive before or after the deletion of a draft. The school's data and faults
 * have to be set on the line before the step that fetches, as the app sees only what is there by
 * then.
 */
import '@/actions/testing/pretendAll';
import { act } from '@testing-library/react-native';
import { openLine } from '@/actions/testing/openLine';
import { openDevice } from '@/app/testing/openDevice';
import { device } from '@/platform/pretend/pretend';
import { triggerNotification } from '@/store/notifications/notification';
import * as card from '@/ui/activities/TeacherActivityCard';
import type { WrittenActivity } from '../../../../school/wire/activities';
import { giveClass, openClass, openEmptyLine } from '../testing/openClass';
import { StudentGroupTeacherActivityListContainer } from './StudentGroupTeacherActivityListContainer';

// Takes the spy off the card, so that later tests draw the real one.
afterEach(() => jest.restoreAllMocks());

test('of 300 activities few cards are drawn, and each again only when its own activity changes', async () => {
  const line = openEmptyLine();
  // The ends run from +5 for the first to +304 for the last, so each activity has a day of its
  // own.
  for (let count = 0; count < 300; count += 1) giveClass(line, { title: `Lista ${count}`, end: `+${5 + count} 22:00` });
  const drawn: string[] = [];
  // The real component is taken out before the spy replaces it. Read inside the mock,
  // card.TeacherActivityCard would be the mock itself and call itself without end.
  const { TeacherActivityCard } = card;
  jest.spyOn(card, 'TeacherActivityCard').mockImplementation((props) => {
    drawn.push(props.activity.title);
    return TeacherActivityCard(props);
  });
  const caio = await openClass(line);
  // Counts different titles and not draws, so a card drawn twice while loading counts once.
  expect(new Set(drawn).size).toBeLessThan(30);

  // Emptied in place, because the spy goes on pushing to this same array.
  drawn.length = 0;
  // A notification and a change of connection both alter the store without touching an activity,
  // so not one card may be drawn again.
  act(() => void caio.store().dispatch(triggerNotification('Olá', 'info')));
  caio.setOnline(false);
  await caio.wait();
  caio.setOnline(true);
  await caio.wait();
  expect(drawn).toEqual([]);

  await caio.choose('Lista 1', 'Editar prazo');
  await caio.press('ENCERRAMENTO:');
  await caio.press(/^sexta-feira, 15/);
  await caio.press('Confirmar datas');
  // The changed card may be drawn several times while its new dates are saved, hence the set: what
  // matters is that no other title is in it.
  expect([...new Set(drawn)]).toEqual(['Lista 1']);

  // Discards the requests so far. What is taken after leaving the tab and coming back is then from
  // that alone, and must hold no request for activities or reports.
  line.takeReceived();
  await caio.press('Conteúdo');
  await caio.openTab();
  expect(line.takeReceived().filter(({ path }) => /activities|graphql/.test(path))).toEqual([]);
});

/**
 * Spread into the cases without a usable class, which are drafts.
 */
const draft = { is_draft: true };

// The values are unknown on purpose, since several don't fit the type of their field. The first
// entry of each row fills the %s in the title.
test.each<[what: string, fields: Partial<Record<keyof WrittenActivity, unknown>>]>([
  ['no class', { ...draft, student_group_id: null, tag_ids: [] }],
  ['a class that is gone', { ...draft, student_group_id: 'gone' }],
  ['an author who has left', { author_id: 'gone' }],
  ['no author', { author_id: null }],
  ['a chapter that has left', { chapter_ids: ['gone'] }],
  ['no chapter', { chapter_ids: [] }],
  ['no dates', { start_date: null, end_date: null }],
  ['an end before its start', { start_date: '2026-05-20T07:00:00', end_date: '2026-05-10T07:00:00' }],
  ['nobody who got it', { assigned_students: [] }],
  ['a kind that is newer than this app', { type: 'duel' }],
  ['a script in place of its address', { google_drive_uri: 'javascript:alert(1)', start_date: null, end_date: null }],
  ['a title of 300 letters', { title: 'A'.repeat(300) }],
  ['no title', { title: '' }],
])('an activity with %s has its card, which opens something or nothing', async (_, fields) => {
  const line = openEmptyLine();
  // Changes the object that giveClass put into the school, so it must come before openClass
  // fetches it.
  Object.assign(giveClass(line, {}), fields);
  const caio = await openClass(line);
  const cards = () => caio.view().queryAllByTestId('activity-card');
  expect(cards()).toHaveLength(1);
  // Some of these cards offer nothing to view, and then the press is skipped. The loop below also
  // passes when no address was opened.
  if (caio.sees(/^Ver /)) await caio.press(/^Ver /);
  for (const address of device.opened) expect(address).toMatch(/^https?:/);
  // A report that can't find its questions shows the error in its tab "QUESTÕES", not in place of the whole report.
  expect(caio.sees(/erro inesperado/) && !caio.sees('QUESTÕES')).toBe(false);
});

test('without a period the list says that something is wrong', async () => {
  const line = openEmptyLine();
  // Empties the array in place, so no interval can be selected. The container is then mounted by
  // itself, to meet its own check for a missing one.
  line.school.state.intervals.splice(0);
  const caio = await openDevice(line, 'caio', { screen: 'Home' }, (_, navigator) => (
    <StudentGroupTeacherActivityListContainer isTabActive navigator={navigator} studentGroupId="a" syllabusId="b" />
  ));
  expect(caio.sees(/erro inesperado/)).toBe(true);
});

// The deletion takes 5 seconds and the list 0 or 10, so the list arrives once on either side of
// it.
test.each([
  ['before', 0],
  ['after', 10_000],
])('a draft is no longer listed beside its homework, when a list comes %s it is deleted', async (_, ms) => {
  const title = 'O que há debaixo da grama?';
  const line = openLine();
  const { state } = line.school;
  state.activities = state.activities.filter((one) => one.title === title);
  // With the situation filled in beforehand and only this title kept, the one card to look for
  // comes from this draft.
  for (const draft of state.activities) draft.intended_situation = 'home';
  const caio = await openClass(line);
  await caio.press(title);
  await caio.wait(20_000);
  for (const step of ['6º A', 'Confirmar datas', 'CONTINUAR']) await caio.press(step);
  // Both faults are set just before the last press, so they slow that step and not the ones
  // leading to it.
  line.fault({ kind: 'slow request', ms: 5000 }, 'DELETE');
  line.fault({ kind: 'slow reply', ms }, '/activities/all-i-have-access?');
  await caio.press('Concluir criação');
  // Longer than both delays, so the deletion and the list are through before the cards are
  // counted.
  await caio.wait(20_000);
  expect([caio.view().queryAllByTestId('activity-card').length, caio.sees('Rascunho')]).toEqual([1, false]);
});
