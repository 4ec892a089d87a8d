import { makeSyllabus } from '@/model/syllabi/fixtures';
import { makeMember } from './fixtures';
import { availableSyllabusOrderings, getSyllabiWithDeliveries, getTotalDeliveries } from './syllabusDeliveries';

const entries = (count: number) => Array.from({ length: count }, (_, index) => ({ id: `${index}`, endDate: null }));
const deliveries = (delivered: number, missed: number) => ({
  deliveredHomeworkIds: entries(delivered),
  notDeliveredHomeworkIds: entries(missed),
});
const syllabus = (id: string, knowledgeArea: string, studentGroupIds = ['a']) =>
  makeSyllabus({ id, title: id, studentGroupIds, subjects: [{ id, name: id, color: '#123456', knowledgeArea }] });

const ana = {
  ...makeMember('ana', { studentGroupIds: ['a'] }),
  deliveries: new Map([
    ['Artes', deliveries(3, 2)],
    ['Matemática', deliveries(2, 0)],
    ['História', deliveries(6, 4)],
    ['Física', deliveries(0, 3)],
    ['Sem cartão', deliveries(1, 1)],
  ]),
};
const syllabi = [
  syllabus('Robótica', 'Outra'),
  syllabus('Artes', 'Outra'),
  syllabus('Matemática', 'Matemática e suas Tecnologias'),
  syllabus('De outra turma', 'Ciências Humanas', ['b']),
  syllabus('Física', 'Ciências da Natureza'),
  syllabus('História', 'Ciências Humanas'),
];

test.each([
  ['no ordering', undefined, ['História 6/10', 'Física 0/3', 'Matemática 2/2', 'Artes 3/5', 'Robótica 0/0']],
  ['the highest rate first', 0, ['Matemática 2/2', 'História 6/10', 'Artes 3/5', 'Física 0/3', 'Robótica 0/0']],
  ['the lowest rate first', 1, ['Física 0/3', 'História 6/10', 'Artes 3/5', 'Matemática 2/2', 'Robótica 0/0']],
] as const)('the syllabi of a student with %s', (_, index, expected) => {
  const ordering = index === undefined ? undefined : availableSyllabusOrderings[index];
  const cards = getSyllabiWithDeliveries(ana, syllabi, ordering);
  expect(cards.map(({ title, delivered, total }) => `${title} ${delivered}/${total}`)).toEqual(expected);
});

test('the total counts also syllabi without a card', () => {
  expect(getTotalDeliveries(ana)).toEqual({ delivered: 12, total: 22 });
  expect(getTotalDeliveries({ deliveries: new Map() })).toEqual({ delivered: 0, total: 0 });
});
