import '@/actions/testing/pretendAll';
import { giveClass, openClass, openEmptyLine } from '../testing/openClass';

// This test needs a file of its own: after an earlier test the app would have the reports of the class already.
test('a card says what it got of two reports of one activity, and of an average above the maximum', async () => {
  const line = openEmptyLine();
  const give = (title: string) =>
    Object.assign(giveClass(line, { title, type: 'exam', end: '-1 22:00' }), { is_graded: true });
  const report = { type: 'exam', gradeAverage: 7, deliveryRate: 1, maxGrade: 10, isFullyGraded: true };
  const rivers = { ...report, id: give('Rios').id };
  const seas = { ...report, id: give('Mares').id, gradeAverage: 12 };
  const body = { data: { singleClassroomActivityReports: { singleClassroomActivityReports: [rivers, rivers, seas] } } };
  line.fault({ kind: 'refusal', status: 200, body }, '/graphql');
  const caio = await openClass(line);
  expect(caio.view().queryAllByTestId('activity-card')).toHaveLength(2);
  expect(caio.readCard('Rios')).toContain('7,00/10,00');
  expect(caio.readCard('Mares')).toContain('12,00/10,00');
});
