import { User } from '@/model/models/User';
import { filterByPredominantRole, getCreditIdsFilteredBySyllabus, orderByKnowledgeAreaAndTitle } from './filters';
import { makeSyllabus } from './fixtures';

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
