import { getCommonActivityEventProperties, getDeliveryEventsByActivityType } from './eventProperties';
import { makeActivity } from './fixtures';

type Context = Parameters<typeof getCommonActivityEventProperties>[0];
const maths = { name: 'Matemática' };
const chapter = (title: string, subject?: typeof maths) => ({ title, subject });
const assignment = makeActivity({ type: 'assignment', assignmentType: 'blank', answerKind: 'text' });

test.each<[string, Partial<Context>, object, string[]]>([
  [
    'names each subject of its chapters once',
    { chapterDescriptions: [chapter('Frações', maths), chapter('Razões', maths), chapter('Livre')], subjects: [] },
    { Subjects: ['Matemática'], 'Chapter Titles': ['Frações', 'Razões', 'Livre'], 'Exercises Number': 2 },
    ['Active Session ID', 'Assignment Type', 'End Date', 'End_date'],
  ],
  ['has no subject with chapters of none', { chapterDescriptions: [chapter('Livre')] }, { Subjects: [] }, []],
  [
    'without chapters has those given',
    { subjects: [maths, maths] },
    { Subjects: ['Matemática'], 'Chapter Titles': null },
    [],
  ],
  ['or none', {}, { Subjects: null }, []],
  [
    'of an exam names its session',
    { activity: makeActivity({ type: 'exam' }), activeSessionId: 's' },
    { 'Active Session ID': 's' },
    [],
  ],
  ['of a homework does not', { activeSessionId: 's' }, {}, ['Active Session ID']],
  [
    'takes what the event adds, but for what tells the assignment',
    { activity: assignment, extraProperties: { 'Activity Type': 'x', 'Assignment Type': 'x' } },
    { 'Activity Type': 'x', 'Assignment Type': 'blank', 'Assignment AnswerKind': 'text', 'Attachments Number': 0 },
    [],
  ],
])('an event %s', (_, fields, told, absent) => {
  const { intercomEventProperties, mixpanelEventProperties } = getCommonActivityEventProperties({
    activity: makeActivity(),
    chapterDescriptions: [],
    syllabusTitle: 'Matemática 8',
    ...fields,
  });
  for (const properties of [intercomEventProperties, mixpanelEventProperties]) {
    expect(properties).toMatchObject(told);
    expect(Object.keys(properties).filter((key) => absent.includes(key))).toEqual([]);
  }
});

test('each service reads the end in its own way', () => {
  const activity = makeActivity({ endDate: new Date(1500), intendedSituation: 'home' });
  const told = getCommonActivityEventProperties({ activity, chapterDescriptions: [], syllabusTitle: '' });
  expect(told.intercomEventProperties).toMatchObject({ End_date: 1 });
  expect(told.mixpanelEventProperties).toMatchObject({
    'End Date': '1970-01-01T00:00:01.500Z',
    'Intended Situation': 'home',
  });
});

test('an assignment has no event for three ways to fail', () => {
  const [exam, assignmentEvents] = (['exam', 'assignment'] as const).map(getDeliveryEventsByActivityType);
  expect([exam?.notFound, assignmentEvents?.notFound]).toEqual([
    'Activity DeliveryFailedDueToActivityNotFound',
    undefined,
  ]);
  expect([exam?.started, assignmentEvents?.started]).toEqual([
    'Homework - Student started homework delivery',
    'Assignment DeliveryStarted',
  ]);
});
