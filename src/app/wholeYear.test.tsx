import '@/actions/testing/pretendAll';
import { act } from '@testing-library/react-native';
import { range } from 'es-toolkit';
import { Image } from 'react-native';
import { openLine } from '@/actions/testing/openLine';
import { requireRecord } from '@/common/invariant';
import type { Route } from '@/kit/navigation';
import { device } from '@/platform/pretend/pretend';
import { localDate } from '../../school/dates';
import { openDevice } from './testing/openDevice';

/**
 * Part of the address of the request for the last thirty days, with which the load of the whole year begins. The latest
 * activities have a request of their own, for fourteen days.
 */
const olderDays = '/activities/for-me?min_date=2026-04-1';
const day = 86_400_000;

/** Lia has nothing to do now: one activity ended last week, the other one in February. */
function openHolidays() {
  const line = openLine();
  const { state } = line.school;
  const homework = requireRecord(
    state.activities.find(({ title }) => title === 'A água que não se vê'),
    'There is no homework',
  );
  const daysAgo = (days: number) => localDate(new Date(Date.now() - days * day));
  state.activities = [
    { ...homework, title: 'Em maio', start_date: daysAgo(6), end_date: daysAgo(5) },
    { ...homework, title: 'Em fevereiro', start_date: daysAgo(90), end_date: daysAgo(80), id: crypto.randomUUID() },
  ];
  return { line, syllabusId: homework.syllabus_id ?? '', chapterId: homework.chapter_ids[0] ?? '' };
}

type Place = Omit<ReturnType<typeof openHolidays>, 'line'>;

/** Each screen: the tab of the home, what opens over it, and its text once all activities of the year are loaded. */
const screens: [string, tab: string, getRoute: ((place: Place) => Route) | null, told: RegExp][] = [
  ['the week', 'studentWeek', null, /agendadas para os próximos dias/],
  ['the tab of activities', 'homework', null, /\(\d de 2\)/],
  [
    'the list of all',
    'student-groups',
    () => ({ screen: 'ActivitySpotlight', props: {} }),
    /Você não tem atividades novas/,
  ],
  [
    'the list of a syllabus',
    'student-groups',
    ({ syllabusId }) => ({ screen: 'HomeworkBySyllabus', props: { initiallySelectedSyllabusId: syllabusId } }),
    /Em maio.*Em fevereiro/,
  ],
  [
    'an older chapter',
    'student-groups',
    (place) => ({ screen: 'ChapterOverview', props: { ...place, initialTab: 'homework' } }),
    /ENCERRADAS.* atividades .*Em maio.*Em fevereiro.*ATIVIDADES \(2\)/,
  ],
];

test.each(screens)(
  '%s tells neither a number nor that there is nothing, until the whole year has come',
  async (_, initialTab, getRoute, told) => {
    jest.spyOn(Image, 'getSize').mockReturnValue(undefined as never);
    const { line, ...place } = openHolidays();
    for (const _ of range(9)) line.fault({ kind: 'lost request' }, olderDays);
    const lia = await openDevice(line, 'lia', { screen: 'Home', props: { initialTab } });
    if (getRoute) await lia.followLink(getRoute(place));
    // Waits until the load has failed: then the screen offers to try again.
    for (let left = 100; left > 0 && !lia.sees(/Tentar novamente$/); left -= 1) await lia.wait(1000);
    const claim = /\| atividade|ATIVIDADES \(|não tem|não teve|não recebeu|entregou|\d de \d/;
    expect(lia.look()).not.toMatch(claim);
    line.repair();
    line.fault({ kind: 'slow reply', ms: 60_000 }, olderDays);
    await lia.press(/Tentar novamente$/);
    expect(lia.view().queryAllByLabelText('Carregando')).toHaveLength(1);
    expect(lia.look()).not.toMatch(claim);
    await lia.wait(80_000);
    expect(lia.look()).toMatch(told);
  },
);

test.each(['ended', 'asleep'])(
  'who comes back after three weeks to an app that was %s is told no number until the whole year has come again',
  async (state) => {
    const { line } = openHolidays();
    const lia = await openDevice(line, 'lia', { screen: 'Home', props: { initialTab: 'homework' } });
    expect(lia.look()).toMatch(/\d de 2/);
    if (state === 'ended') lia.kill();
    else await act(async () => device.state('background'));
    line.sleep(21 * day);
    line.fault({ kind: 'slow reply', ms: 60_000 }, '/activities/for-me?min_date=2026-05-0');
    if (state === 'ended') await lia.restart();
    else await act(async () => device.state('active'));
    await lia.wait();
    expect(lia.look()).not.toMatch(/\d de \d/);
    await lia.wait(80_000);
    expect(lia.look()).toMatch(/\d de 2/);
  },
);
