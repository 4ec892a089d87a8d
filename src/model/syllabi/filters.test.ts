import { collection2018Id } from '@/model/chapters/collections';
import { User } from '@/model/models/User';
import { multigradeSchoolYearId, yearTagIds } from '@/model/tags/schoolYears';
import {
  filterByPredominantRole,
  getCreditIdsFilteredBySyllabus,
  getMostCommonCollectionIdFromSyllabi,
  orderByKnowledgeAreaAndTitle,
  orderByTitleAndSchoolYearId,
} from './filters';
import { makeSyllabus } from './fixtures';
import { mapChaptersBetweenCollections } from './mapChaptersBetweenCollections';

it('gives teachers their syllabi, unless they are coordinators too', () => {
  const syllabi = [makeSyllabus({ teachersMembershipIds: ['m1'] }), makeSyllabus({ id: 's2' })];
  const teacher = new User({ membershipId: 'm1', roles: ['teacher'] });
  expect(filterByPredominantRole(syllabi, teacher)).toEqual([syllabi[0]]);
  const both = new User({ ...teacher, roles: ['teacher', 'coordinator'], activeRole: 'teacher' });
  expect(filterByPredominantRole(syllabi, both)).toEqual(syllabi);
});

it('orders by area, subject and title', () => {
  const make = (title: string, name?: string, knowledgeArea?: string) =>
    makeSyllabus({ title, subjects: name ? [{ id: name, name, knowledgeArea, color: '' }] : [] });
  const ordered = [
    make('Z', 'História', 'Ciências Humanas'),
    make('A', 'Álgebra', 'Matemática e suas Tecnologias'),
    make('B', 'Álgebra', 'Matemática e suas Tecnologias'),
    make('A', 'Teatro', 'Eletiva'),
    make('A'),
  ];
  expect(orderByKnowledgeAreaAndTitle([...ordered].reverse())).toEqual(ordered);
});

it('orders by title and school year', () => {
  const make = (title: string, schoolYearId = '') => makeSyllabus({ title, schoolYearId });
  const ordered = [
    make('A', yearTagIds['9° ano']),
    make('B', yearTagIds['6° ano']),
    make('B', yearTagIds['1ª série']),
    make('B', multigradeSchoolYearId),
  ];
  expect(orderByTitleAndSchoolYearId([...ordered].reverse())).toEqual(ordered);
});

it.each([
  ['ABBA', 'A'],
  ['ABB', 'B'],
  ['', collection2018Id],
])('finds the collection that most of "%s" use', (collectionIds, expected) => {
  const syllabi = [...collectionIds].map((collectionId) => makeSyllabus({ collectionId }));
  expect(getMostCommonCollectionIdFromSyllabi(syllabi)).toBe(expected);
});

describe('chapters of older collections', () => {
  const aToB = { sourceCollectionId: 'A', destinationCollectionId: 'B' };
  const bToC = { sourceCollectionId: 'B', destinationCollectionId: 'C' };
  const mappings = [
    {
      ...aToB,
      sourceChapterIds: ['a1', 'a2'],
      destinationChapterIds: ['b1', { id: 'b2', ifSourceContainsOneOf: [[2]] }, { id: 'b3' }],
    },
    { ...bToC, sourceChapterIds: ['b1'], destinationChapterIds: ['b1', 'c1'] },
    { ...bToC, sourceChapterIds: ['b2', 'b4'], destinationChapterIds: [{ id: 'c2', ifSourceContainsOneOf: [[1, 2]] }] },
  ];

  it.each([
    ['A a1', 'B', 'b1 b3'],
    ['A a1, A a2', 'B', 'b1 b2 b3'],
    ['A a1, A a2', 'C', 'b1 b3 c1'],
    ['A a2, B b4', 'C', 'b1 b3 c1 c2'],
    ['A same', 'C', 'same'],
    ['C c1', 'C', ''],
    ['A a1', 'gone', ''],
  ])('after %s, collection %s begins with "%s"', (studied, target, expected) => {
    const chapters = studied.split(', ').map((one) => {
      const [collectionId = '', chapterId = ''] = one.split(' ');
      return { collectionId, chapterId };
    });
    const mapped = mapChaptersBetweenCollections(['A', 'B', 'C'], chapters, mappings, target);
    expect([...mapped].sort().join(' ')).toBe(expected);
  });
});

it('lists the credits of planned chapters', () => {
  const syllabus = makeSyllabus({ periods: [{ chapterPlans: [{ chapterId: 'c2' }, { chapterId: 'c1' }] }] });
  const descriptions = [
    { id: 'c1', collectionCredits: ['x', ''] },
    { id: 'c2', collectionCredits: ['x', 'y'] },
    { id: 'c3', collectionCredits: ['z'] },
    { id: 'c2', collectionCredits: null },
  ];
  expect(getCreditIdsFilteredBySyllabus(syllabus, descriptions)).toEqual(['x', 'x', 'y']);
});
