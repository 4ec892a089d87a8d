import { defaultSubjectColors } from '@/model/subjects/knownSubjects';
import { classroom, studentGroup } from '../../../school/records/people';
import { subject, syllabus } from '../../../school/records/syllabi';
import { classroomAdapter } from './classroomAdapter';
import { studentGroupAdapter } from './studentGroupAdapter';
import { subjectAdapter } from './subjectAdapter';
import { syllabusAdapter } from './syllabusAdapter';

const readPlan = (plan: object) => {
  const periods = [{ chapter_plans: [{ chapter_id: 'chapter', duration: 2, ...plan }] }];
  const read = syllabusAdapter.fromRemote({ ...syllabus, student_group_ids: ['a', 'b'], periods });
  return { read, plan: read.periods[0]?.chapterPlans[0] };
};

test('a class without a date of its own finishes a chapter on the date of the plan', () => {
  const { plan } = readPlan({
    expected_checkout_date: '2026-03-04T07:30:00',
    expected_check_out_date_by_student_group_id: { a: '2026-03-06T07:30:00', stranger: '2026-03-09T07:30:00' },
  });
  expect(plan?.expectedCheckOutDateByStudentGroupId).toEqual({
    a: new Date(2026, 2, 6, 7, 30),
    b: new Date(2026, 2, 4, 7, 30),
  });
});

test('a plan without a date is saved without one', () => {
  const { read, plan } = readPlan({});
  expect(plan).toMatchObject({ expectedCheckOutDate: undefined, expectedCheckOutDateByStudentGroupId: {} });
  expect(JSON.parse(JSON.stringify(syllabusAdapter.toRemote(read))).periods).toEqual([
    { chapter_plans: [{ chapter_id: 'chapter', duration: 2 }] },
  ]);
});

test('a date that is empty or cannot be read costs itself alone', () => {
  const dates = { a: 'amanhã', b: '2026-03-04T07:30:00' };
  for (const expected_checkout_date of ['', 'amanhã']) {
    const { plan } = readPlan({ expected_checkout_date, expected_check_out_date_by_student_group_id: dates });
    expect(plan).toMatchObject({ chapterId: 'chapter', duration: 2 });
    expect(plan?.expectedCheckOutDate ?? null).toBeNull();
    expect(plan?.expectedCheckOutDateByStudentGroupId).toEqual({ b: new Date(2026, 2, 4, 7, 30) });
  }
});

test.each([
  ['5186831213658112', '6° ano', '5186831213658112'],
  [undefined, 'Turmas Multisseriadas', '618bac3e1a6185f43a7e1a35'],
  ['618bac3e1a6185f43a7e1a35', 'Turmas Multisseriadas', '618bac3e1a6185f43a7e1a35'],
])('a class of the school year %s is of "%s"', (schoolYearId, schoolYear, id) => {
  const read = studentGroupAdapter.fromRemote({ ...studentGroup, school_year_id: schoolYearId });
  expect(read).toMatchObject({ schoolYear, schoolYearId: id });
});

test('a subject without a colour has that of no subject: the buttons of its chapters lie on it', () => {
  expect(subjectAdapter.fromRemote({ ...subject, color: null }).color).toBe(defaultSubjectColors.color);
});

test('the periods of a classroom hold dates and chapter ids', () => {
  const periods = [{ start_date: '2026-02-02T03:00:00Z', end_date: null, chapters: [{ chapter_id: '5c1b' }] }];
  expect(classroomAdapter.fromRemote({ ...classroom, periods }).periods).toEqual([
    { startDate: new Date('2026-02-02T03:00:00Z'), endDate: null, chapters: [{ chapterId: '5c1b' }] },
  ]);
});

test('a classroom stays in its list whatever else its periods hold', () => {
  const periods = [{ name: '1º Bimestre', number: 1, end_date: '2026-02-02T03:00:00Z' }];
  expect(classroomAdapter.fromRemote({ ...classroom, periods }).periods).toEqual([
    { name: null, number: null, endDate: new Date('2026-02-02T03:00:00Z') },
  ]);
});
