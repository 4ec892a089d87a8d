import { makeExtraContent } from '@/actions/testing/makeExtraContent';
import { ChapterHighlight, type ChapterHighlightRecord } from '@/model/models/ChapterHighlight';
import type { ExtraContentData } from '@/model/records/materials';
import type { Member } from '@/model/records/people';
import { makeSyllabus } from '@/model/syllabi/fixtures';
import { getFeedPosts } from './feedPosts';

const day = (date: number) => new Date(2026, 4, date);
const post = (id: string, date: number, fields: Partial<ExtraContentData> = {}) =>
  makeExtraContent({ id, syllabusId: 's1', studentGroupIds: ['6A'], updatedAt: day(date), ...fields });
const mark = (id: string, date: number | undefined, fields: Partial<ChapterHighlightRecord> = {}) =>
  new ChapterHighlight({
    id,
    chapterId: 'c1',
    content: '',
    authorId: 'caio',
    shared: true,
    updatedAt: date === undefined ? undefined : day(date),
    ...fields,
  });
const member = (membershipId: string) => ({ membershipId, name: membershipId }) as Member;

type Sources = Parameters<typeof getFeedPosts>[0];
const wall: Sources = {
  user: { isStudent: () => false, membershipId: 'caio' },
  syllabus: makeSyllabus({ periods: [{ chapterPlans: [{ chapterId: 'c0' }, { chapterId: 'c1' }] }] }),
  studentGroup: { id: '6A', tagIds: ['a', 'b'] },
  extraContents: [],
  highlights: [],
  staffById: { caio: member('caio'), nara: member('nara') },
  descriptionsById: { c1: { title: 'A água' }, unplanned: { title: 'O ar' } },
};
const asStudent = { user: { isStudent: () => true, membershipId: 'lia' } };

test.each<[what: string, sources: Partial<Sources>, posts: string[]]>([
  ['the newest first', { extraContents: [post('1', 3), post('2', 5)], highlights: [mark('3', 4)] }, ['2', '3', '1']],
  ['materials first on one date', { extraContents: [post('1', 3)], highlights: [mark('2', 3)] }, ['1', '2']],
  ['nothing of another subject', { extraContents: [post('1', 3, { syllabusId: 's2' })], ...asStudent }, []],
  ['nothing for another class', { extraContents: [post('1', 3, { studentGroupIds: ['6B'] })] }, []],
  ['all that a student was sent', { extraContents: [post('1', 3, { studentGroupIds: ['6B'] })], ...asStudent }, ['1']],
  [
    'what names the class by its tags',
    { extraContents: [post('1', 3, { studentGroupIds: null, tagIds: [['b', 'a']] })] },
    ['1'],
  ],
  [
    'the marks of a chapter as one post, at the date of the newest',
    { extraContents: [post('1', 4)], highlights: [mark('2', 3), mark('3', 5, { authorId: 'nara' })] },
    ['3', '1'],
  ],
  ['no mark of somebody who is no teacher, or has left', { highlights: [mark('1', 3, { authorId: 'lia' })] }, []],
  [
    'a mark of one’s own that the school has not dated',
    { highlights: [mark('1', undefined, { authorId: null })] },
    ['1'],
  ],
  ['that mark first', { extraContents: [post('1', 9)], highlights: [mark('2', undefined)] }, ['2', '1']],
  [
    'no mark that a student has just made',
    { highlights: [mark('1', undefined, { authorId: null })], ...asStudent },
    [],
  ],
  ['no mark that waits for its deletion', { highlights: [mark('1', 3, { syncStatus: { needsDelete: true } })] }, []],
  ['no mark in a chapter that left the book', { highlights: [mark('1', 3, { chapterId: 'c0' })] }, []],
  ['no mark while there is no book', { highlights: [mark('1', 3)], descriptionsById: undefined }, []],
  [
    'a material of a chapter that left the book',
    { extraContents: [post('1', 3, { chapterId: 'c0' })], descriptionsById: undefined },
    ['1'],
  ],
])('a wall shows %s', (_, sources, posts) => {
  expect(getFeedPosts({ ...wall, ...sources }).map(({ key }) => key)).toEqual(posts);
});

test('a post tells whose it is, and where its chapter stands in the plan', () => {
  const highlights = [
    mark('1', 1),
    mark('2', 2, { authorId: 'nara' }),
    mark('3', 3),
    mark('4', 0, { chapterId: 'unplanned' }),
  ];
  expect(getFeedPosts({ ...wall, highlights })).toMatchObject([
    { authors: [{ name: 'caio' }, { name: 'nara' }], chapter: { id: 'c1', title: 'A água', number: 2 } },
    { authors: [{ name: 'caio' }], chapter: { number: 0 } },
  ]);
});

test('a change of one post leaves the others the same objects', () => {
  const extraContents = [post('1', 5), post('2', 4, { chapterId: 'c1' })];
  const highlights = [mark('3', 3), mark('4', 2)];
  const before = getFeedPosts({ ...wall, extraContents, highlights });
  const seen = { ...post('1', 5), studentExtraContentView: true };
  const after = getFeedPosts({
    ...wall,
    extraContents: [seen, ...extraContents.slice(1)],
    highlights: [...highlights],
  });
  expect(after.map((one, index) => one === before[index])).toEqual([false, true, true]);
});
