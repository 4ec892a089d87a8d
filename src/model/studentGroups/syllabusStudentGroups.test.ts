/*
 * Builds cards from small syllabi and classes and checks them against a clock that stands still.
 * The first test covers which cards arise, their order, their tags and the filter by class. The
 * second covers the fields that depend on one class: current chapter, class code and video link.
 * The table at the end moves the time of a single post around the seven-day window and varies the
 * reader.
 */
import { User } from '@/model/models/User';
import type { ExtraContentData } from '@/model/records/materials';
import { emptySummary } from '@/model/syllabi/emptySummary';
import { makeDescription, makeStudentGroup, makeSyllabus } from '@/model/syllabi/fixtures';
import { getFilteredSyllabusStudentGroups, getSortedSyllabusStudentGroups } from './syllabusStudentGroups';

/**
 * Months count from zero, so this is 12 May 2026 at 10:00 local time. The dates in the table of
 * posts are chosen relative to it.
 */
const now = new Date(2026, 4, 12, 10);
// The news count reads the clock, so each test needs this fixed time. The real timers come back
// afterwards.
beforeEach(() => jest.useFakeTimers({ now }));
afterEach(() => jest.useRealTimers());

const student = new User({ roles: ['student'] });
const teacher = new User({ roles: ['teacher'] });
const tag = (id: string) => ({ id, name: id, kindId: 'k' });
/**
 * A class carries its own id and 'manhã' as tags. A tag list of a syllabus fits the class only if
 * all its tags are among these two.
 */
const group = (id: string, fields = {}) => makeStudentGroup({ id, name: id, tagIds: [id, 'manhã'], ...fields });
const groups = (...all: ReturnType<typeof group>[]) => Object.fromEntries(all.map((one) => [one.id, one]));
/**
 * The tags of 7B come before those of 7a, while the first syllabus below lists the classes the
 * other way round. A match by position would therefore fail.
 */
const syllabus = (id: string, studentGroupIds: string[], fields = {}) =>
  makeSyllabus({ id, title: id, studentGroupIds, joinedStudentGroups: [[tag('7B')], [tag('7a')]], ...fields });

it('gives a card for each class of each subject, by class and subject', () => {
  const syllabi = [
    syllabus('Matemática', ['7a', '7B', 'gone']),
    syllabus('Sem turmas', ['7B'], { joinedStudentGroups: [] }),
    syllabus('Artes', ['7B'], { joinedStudentGroups: [[tag('7B'), tag('tarde')], [tag('manhã')]] }),
  ];
  // 'gone' is not in the record of groups and 'Sem turmas' has no joined classes, so neither
  // yields a card.
  const cards = getSortedSyllabusStudentGroups(syllabi, groups(group('7a'), group('7B')), {}, undefined, {}, teacher);
  // The sort keys are '7B Artes', '7B Matemática' and '7a Matemática'; a capital B sorts before a
  // small a. For Artes the first tag list contains 'tarde', which 7B lacks, so the second list is
  // taken.
  expect(cards.map(({ id, studentGroupTags }) => [id, studentGroupTags?.map((one) => one.id)])).toEqual([
    ['Artes-7B', ['manhã']],
    ['Matemática-7B', ['7B']],
    ['Matemática-7a', ['7a']],
  ]);
  expect(getFilteredSyllabusStudentGroups(cards, ['7a']).map(({ id }) => id)).toEqual(['Matemática-7a']);
});

it('tells the last chapter under way in the class, the code of a special class and the video room', () => {
  const progress = (chapterId: string, checkOutDate: Date | null = null, studentGroupId = 'clube') => ({
    [chapterId]: {
      ...emptySummary,
      chapterId,
      chapterProgresses: [{ id: '', chapterId, syllabusId: 's', studentGroupId, checkInDate: now, checkOutDate }],
    },
  });
  const chapterIds = ['1', '2', '3', '4', '5'];
  const plan = syllabus('s', ['clube', '7B'], {
    periods: [{ chapterPlans: chapterIds.map((chapterId) => ({ chapterId })) }],
    videoConferences: [{ link: 'meet', studentGroupId: 'clube' }],
  });
  // For 'clube' chapters 2 and 4 are open and 5 is checked out, so 4 is the last one under way.
  // Chapter 1 is open only in 7B and must not affect 'clube'.
  const summaries = { s: { ...progress('2'), ...progress('4'), ...progress('5', now), ...progress('1', null, '7B') } };
  // The third chapter has left the book, so the fourth counts as the third.
  const chapterDescriptions = chapterIds.filter((id) => id !== '3').map((id) => makeDescription({ id }));
  const all = groups(group('clube', { isSpecialGroup: true, token: 'abcd' }), group('7B', { token: 'efgh' }));
  const show = (collections: Parameters<typeof getSortedSyllabusStudentGroups>[2]) =>
    getSortedSyllabusStudentGroups([plan], all, collections, summaries, {}, teacher).map((card) => [
      card.studentGroupId,
      card.currentChapter?.chapterPosition,
      card.classCode,
      card.videoConferenceExternalLink,
    ]);
  // 7B has a token as well, but gets no class code because it is not a special class.
  expect(show({ k1: { chapterDescriptions } })).toEqual([
    ['7B', 1, null, undefined],
    ['clube', 3, 'abcd', 'meet'],
  ]);
  expect(show({})[0]?.[1]).toBeUndefined();
});

// The window includes its start: 5 May at 10:00 counts, 9:00 on the same day does not.
it.each([
  ['six days ago', new Date(2026, 4, 6, 10), undefined, student, 1],
  ['seven days ago', new Date(2026, 4, 5, 10), undefined, student, 1],
  ['before', new Date(2026, 4, 5, 9), undefined, student, 0],
  ['ahead of the clock', new Date(2026, 4, 12, 11), undefined, student, 0],
  ['and opened just now', new Date(2026, 4, 6, 10), true, student, 0],
  ['and opened, as the school tells it', new Date(2026, 4, 6, 10), { membership_id: 'lia' }, student, 0],
  ['yesterday, and never changed', null, undefined, student, 1],
  ['for a teacher', new Date(2026, 4, 6, 10), undefined, teacher, 0],
])('counts what was shared %s', (_, updatedAt, studentExtraContentView, user, count) => {
  // This date lies inside the window. The rows that expect 0 because of `updatedAt` thus show that
  // it takes precedence, and the row with null shows the fall back to this date.
  const createdAt = new Date(2026, 4, 11);
  const shared = [{ createdAt, updatedAt, studentExtraContentView } as ExtraContentData];
  const [card] = getSortedSyllabusStudentGroups(
    [syllabus('s', ['7B'])],
    groups(group('7B')),
    {},
    undefined,
    { s: shared },
    user,
  );
  expect(card?.feedNewsCountForStudents).toBe(count);
});
