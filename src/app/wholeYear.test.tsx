import '@/actions/testing/pretendAll';
import { openLine } from '@/actions/testing/openLine';
import { requireRecord } from '@/common/invariant';
import { StudentChapterHomeworksScene } from '@/features/studentActivities/lists/StudentChapterHomeworksScene';
import { NavigatorContext } from '@/kit/contexts/NavigatorContext';
import type { Route } from '@/kit/navigation';
import { localDate } from '../../school/dates';
import { openDevice } from './testing/openDevice';

/** Behind the latest activities. */
const olderDays = '/activities/for-me?min_date=2026-04-1';
const day = 86_400_000;

/** In May, Lia has nothing to do. What she had is over since last week, and since February. */
function openHolidays() {
  const line = openLine();
  const { state } = line.school;
  const homework = requireRecord(
    state.activities.find(({ title }) => title === 'A água da sua casa'),
    'There is no homework',
  );
  const daysAgo = (days: number) => localDate(new Date(Date.now() - days * day));
  state.activities = [
    { ...homework, title: 'Em maio', start_date: daysAgo(6), end_date: daysAgo(5) },
    { ...homework, title: 'Em fevereiro', start_date: daysAgo(90), end_date: daysAgo(80), id: crypto.randomUUID() },
  ];
  return { line, syllabusId: homework.syllabus_id ?? '', chapterId: homework.chapter_ids[0] ?? '' };
}

type Draw = Parameters<typeof openDevice>[3];
type Place = Omit<ReturnType<typeof openHolidays>, 'line'>;
const olderChapter = 'the activities of an older chapter';

const screens: [string, (place: Place) => Route, told: RegExp][] = [
  ['the week', () => ({ screen: 'Home', props: {} }), /agendadas para os próximos dias/],
  ['the tab of activities', () => ({ screen: 'Home', props: { initialTab: 'homework' } }), /\(\d de 2\)/],
  ['the list of all', () => ({ screen: 'ActivitySpotlight', props: {} }), /Você não tem atividades novas/],
  [
    'the list of a syllabus',
    ({ syllabusId }) => ({ screen: 'HomeworkBySyllabus', props: { initiallySelectedSyllabusId: syllabusId } }),
    /Em maio.*Em fevereiro/,
  ],
  [
    olderChapter,
    (place) => ({ screen: 'ChapterOverview', props: place }),
    /ENCERRADAS.* atividades .*Em maio.*Em fevereiro/,
  ],
];

test.each(screens)(
  '%s tells neither a number nor that there is nothing, until the whole year has come',
  async (name, getRoute, told) => {
    const { line, ...place } = openHolidays();
    line.fault({ kind: 'lost request' }, olderDays);
    const drawOlderChapter: Draw = (_, navigator) => (
      <NavigatorContext value={navigator}>
        <StudentChapterHomeworksScene {...place} />
      </NavigatorContext>
    );
    const lia = await openDevice(line, 'lia', getRoute(place), name === olderChapter ? drawOlderChapter : undefined);
    const claim = /\| atividade|não tem|não teve|não recebeu|entregou|\d de \d/;
    expect(lia.look()).not.toMatch(claim);
    line.fault({ kind: 'slow reply', ms: 60_000 }, olderDays);
    await lia.press(/Tentar novamente$/);
    expect(lia.view().queryAllByLabelText('Carregando')).toHaveLength(1);
    expect(lia.look()).not.toMatch(claim);
    await lia.wait(80_000);
    expect(lia.look()).toMatch(told);
  },
);

test('who comes back after three weeks is told no number until the whole year has come again', async () => {
  const { line } = openHolidays();
  const lia = await openDevice(line, 'lia', { screen: 'Home', props: { initialTab: 'homework' } });
  expect(lia.look()).toMatch(/\d de 2/);
  lia.kill();
  line.sleep(21 * day);
  line.fault({ kind: 'slow reply', ms: 60_000 }, '/activities/for-me?min_date=2026-05-0');
  await lia.restart();
  expect(lia.look()).not.toMatch(/\d de \d/);
  await lia.wait(80_000);
  expect(lia.look()).toMatch(/\d de 2/);
});
