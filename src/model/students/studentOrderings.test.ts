/*
 * Runs each ordering through `orderBy` and compares the names, with students chosen for ties,
 * accents, spaces and missing rates.
 */
import { orderBy } from 'es-toolkit';
import { makeMember } from './fixtures';
import { availableStudentOrderings } from './studentOrderings';

const student = (name: string, delivered: number, notDelivered: number) => ({
  ...makeMember(name),
  deliveredHomeworkIds: Array.from({ length: delivered }, String),
  notDeliveredHomeworkIds: Array.from({ length: notDelivered }, String),
  notFinishedHomeworkIds: [],
});

/**
 * The rates are 0.5, 0.5, 1, null, 0 and null. ' Álvaro' and 'alvaro' have equal sort keys, so
 * they keep this order in Z-A too.
 */
const students = [
  student('zur', 1, 1),
  student('Bruno', 2, 2),
  student(' Álvaro', 3, 0),
  student('Caio', 0, 0),
  student('Davi', 0, 1),
  student('alvaro', 0, 0),
];

test.each([
  ['A-Z', [' Álvaro', 'alvaro', 'Bruno', 'Caio', 'Davi', 'zur']],
  ['Z-A', ['zur', 'Davi', 'Caio', 'Bruno', ' Álvaro', 'alvaro']],
  ['Maior porcentagem de entrega', ['alvaro', 'Caio', ' Álvaro', 'Bruno', 'zur', 'Davi']],
  ['Menor porcentagem de entrega', ['Davi', 'Bruno', 'zur', ' Álvaro', 'alvaro', 'Caio']],
])('%s', (label, names) => {
  const ordering = availableStudentOrderings.find((one) => one.label === label);
  // An unknown label would sort by nothing and fail the comparison.
  const ordered = orderBy(students, ordering?.iteratees ?? [], ordering?.iterateeOrders ?? []);
  expect(ordered.map(({ name }) => name)).toEqual(names);
});
