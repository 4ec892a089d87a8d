import { findChanges, layOver } from './changedRecords';
import { fromText, toText } from './storedText';

const day = new Date(2024, 5, 1);

test.each([
  ['a record', 2, { a: { one: { text: 'Um' }, two: {} } }, { a: { one: { text: 'Dois' }, two: {} } }],
  ['what comes new at any depth', 2, { a: { one: {} } }, { a: { one: {}, two: {} }, b: { one: {} } }],
  ['what goes at any depth', 2, { a: { one: {}, two: {} }, b: { one: {} } }, { a: { one: {} } }],
  ['a field above the records', 2, { a: { status: 'pending', data: {} } }, { a: { status: 'success', data: {} } }],
  ['a moment in place of nothing', 2, { a: { end: null } }, { a: { end: day } }],
  ['a later moment', 2, { a: { end: day } }, { a: { end: new Date(2025, 5, 1) } }],
  ['a list that grows', 1, [{ id: 1 }, { id: 2 }], [{ id: 1 }, { id: 3 }, { id: 4 }]],
  ['a list that loses one', 1, [{ id: 1 }, { id: 2 }, { id: 3 }], [{ id: 1 }, { id: 3 }]],
])('%s is the same again after its changes were saved alone', (_, depth, before, now) => {
  const saved = fromText(toText(findChanges(before, now, depth))).value;
  expect(layOver(structuredClone(before), saved as ReturnType<typeof findChanges>)).toEqual(now);
});
