import {
  areSchedulesValid,
  buildActivityWithPreselectedExercises,
  createInitialStudentGroupSchedules,
  getActivityScheduleValidationInfo,
  getGroupSchedulesList,
  hasSchedule,
  validateActivitySchedule,
} from './groupSchedules';

const now = new Date(2026, 4, 12, 10);
const at = (minutes: number) => new Date(now.getTime() + minutes * 60_000);

test.each([
  ['opens four minutes ago', -4, 60, true, undefined, undefined],
  ['opened six minutes ago', -6, 60, false, /abertura já passou/, undefined],
  ['ends as it begins, both long ago', -60, -60, false, /abertura já passou/, /maior que o de abertura/],
  ['is over', -60, -1, false, /abertura já passou/, /encerramento já passou/],
  ['ends now', -1, 0, true, undefined, undefined],
])('a schedule that %s', (_, start, end, isValid, startError, endError) => {
  const outcome = getActivityScheduleValidationInfo(at(start), at(end), now);
  expect(outcome.isValid).toBe(isValid);
  expect(outcome.startDateErrorMessage ?? '').toMatch(startError ?? /^$/);
  expect(outcome.endDateErrorMessage ?? '').toMatch(endError ?? /^$/);
  // For an activity that is under way only the end counts.
  expect(getActivityScheduleValidationInfo(at(start), at(end), now, false).isValid).toBe(!endError);
});

test('classes stand in their order, also with numbers for ids, and one without an end is not scheduled', () => {
  const classes = ['b', '101', 'a'].map((id) => ({ id, tags: [] }));
  const students = new Map([['b', [{ membershipId: 'ana' }]]]);
  const undated = createInitialStudentGroupSchedules(students, classes, new Date(), null);
  expect(getGroupSchedulesList(undated).map((one) => [one.studentGroupId, one.assignedStudents])).toEqual([
    ['b', ['ana']],
    ['101', []],
    ['a', []],
  ]);
  const outcomes = validateActivitySchedule(undated);
  expect([hasSchedule(undated), areSchedulesValid(outcomes), areSchedulesValid(outcomes, ['b'])]).toEqual([
    false,
    true,
    false,
  ]);
  const dated = createInitialStudentGroupSchedules(students, classes, new Date(), new Date(Date.now() + 60_000));
  expect([hasSchedule(dated), areSchedulesValid(validateActivitySchedule(dated), ['101'])]).toEqual([true, true]);
  expect(createInitialStudentGroupSchedules(null, classes, null, null).size).toBe(0);
});

test('of preselected exercises those with an essay are answered in writing', () => {
  const describe = (exerciseId: string, ...types: ('Essay' | 'MultipleChoice')[]) => ({
    exerciseId,
    questions: types.map((type) => ({ questionId: type, type })),
  });
  const activity = buildActivityWithPreselectedExercises({
    activityType: 'homework',
    authorId: 'caio',
    chapterIds: ['c'],
    exerciseDescriptions: [describe('mixed', 'Essay', 'MultipleChoice'), describe('choice', 'MultipleChoice')],
    syllabusId: 's',
  });
  expect(activity).toMatchObject({
    exerciseIds: ['mixed', 'choice'],
    answerKindByExerciseId: { mixed: 'text', choice: null },
  });
});
