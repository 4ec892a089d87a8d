import { makeActivity } from '@/model/activities/fixtures';
import { readStudentWork } from '@/model/adapters/studentWorkAdapter';
import type { ExerciseAnswerFeedback } from '@/model/records/answer';
import { makeInterval } from '@/model/syllabi/fixtures';
import type { AppAction } from '../actionTable';
import { fetchOf, play } from '../fixtures';

const core = (studentId: string, grade: string) => ({
  homeworkId: 'activity',
  exerciseId: 'one',
  questionId: 'q',
  studentId,
  comment: null,
  grade,
});
const give = (studentId: string, grade: string): AppAction => ({
  type: 'NEW_HOMEWORK_FEEDBACK',
  feedbackCore: core(studentId, grade),
});
const fromService = (studentId: string, grade: string): ExerciseAnswerFeedback => ({
  ...core(studentId, grade),
  published: true,
  needsSync: false,
  isSyncing: false,
});
const read = ({ homeworkFeedbacks }: ReturnType<typeof play>) =>
  homeworkFeedbacks.activity?.map(({ studentId, grade, published, needsSync }) => ({
    [studentId]: grade,
    published,
    needsSync,
  }));

test('a submission settles what it sent, but for what the teacher changed meanwhile', () => {
  const graded = play([give('ana', '50%'), give('bia', '60%'), give('gone', '70%')]);
  const submission = { homeworkId: 'activity', memberId: 'teacher', publish: true };
  const sending = play([{ type: 'HOMEWORK_FEEDBACK_SUBMIT_REQUEST', ...submission }, give('bia', '100%')], graded);
  expect(sending.homeworkFeedbackSubmissionStatus).toMatchObject({ publishing: true, saving: false });
  const feedbacks = [fromService('ana', '50%'), fromService('bia', '60%')];
  const sent = play([{ type: 'HOMEWORK_FEEDBACK_SUBMIT_SUCCESS', ...submission, feedbacks }], sending);
  expect(read(sent)).toEqual([
    { ana: '50%', published: true, needsSync: false },
    { bia: '100%', published: false, needsSync: true },
  ]);
  expect(sent.homeworkFeedbackSubmissionStatus).toEqual({ success: true, error: null });
});

test('a report replaces what is saved and leaves what is not', () => {
  const feedbacks = ['ana', 'bia'].map((studentId) => fromService(studentId, '90%'));
  const first = play([{ type: 'FEEDBACK_FETCH_SUCCESS', feedbacks }]);
  const again = feedbacks.map((feedback) => ({ ...feedback, grade: '80%' }));
  const state = play([give('ana', '50%'), { type: 'FEEDBACK_FETCH_SUCCESS', feedbacks: again }], first);
  expect(read(state)).toEqual([
    { ana: '50%', published: false, needsSync: true },
    { bia: '80%', published: true, needsSync: false },
  ]);
  expect(play([{ type: 'FEEDBACK_FETCH_SUCCESS', feedbacks }], first)).toBe(first);
});

type Feedback = Partial<ExerciseAnswerFeedback>;
const write = (comment: string, grade = '50%'): AppAction => ({
  type: 'NEW_HOMEWORK_FEEDBACK',
  feedbackCore: { ...core('ana', grade), comment },
});
const pressSave: AppAction = {
  type: 'HOMEWORK_FEEDBACK_SUBMIT_REQUEST',
  ...{ homeworkId: 'activity', memberId: 'teacher', publish: false },
};
const inReport = (comment: string, grade = '50%'): AppAction => ({
  type: 'FEEDBACK_FETCH_SUCCESS',
  feedbacks: [{ ...fromService('ana', grade), comment }],
});

/**
 * What becomes of an unsaved correction when the activity's report brings the school's correction of the same answer.
 * After a `pressSave`, nobody knows yet whether that save has arrived.
 */
const meetings: [what: string, actions: AppAction[], stands: Feedback][] = [
  ['that holds the same', [write('Bom'), inReport('Bom')], { comment: 'Bom', needsSync: false }],
  ['with a new grade', [inReport('Bom'), write('Bom!'), inReport('Bom', '75%')], { comment: 'Bom!', grade: '75%' }],
  ["with a colleague's comment", [write('Bom'), inReport('E o sal?')], { comment: 'E o sal?\n\nBom' }],
  ['with what was sent before', [write('Bom'), pressSave, write('Belo'), inReport('Bom')], { comment: 'Belo' }],
  [
    'from before one that may yet arrive',
    [inReport('Bom'), write('Belo'), pressSave, write('Bom'), inReport('Bom')],
    { comment: 'Bom', needsSync: true },
  ],
];
test.each(meetings)('a correction that is not saved meets one %s', (_, actions, stands) => {
  expect(play(actions).homeworkFeedbacks.activity).toEqual([expect.objectContaining(stands)]);
});

test('what an older version had saved, and still watched, is unsaved until the school shows it', () => {
  const watched = { ...fromService('ana', '90%'), needsSync: true };
  const stored = { ...play([]), homeworkFeedbacks: { activity: [watched] } };
  const action: AppAction = { type: 'FEEDBACK_FETCH_SUCCESS', feedbacks: [fromService('ana', '90%')] };
  expect(read(play([action], stored))).toEqual([{ ana: '90%', published: true, needsSync: false }]);
});

test("a student's list replaces the feedback of the activities in it alone", () => {
  const elsewhere = { ...fromService('ana', '10%'), homeworkId: 'other year' };
  const feedbacks = [{ homework_id: 'activity', student_id: 'ana', exercise_id: 'one', grade: '90%', published: true }];
  const list = Object.assign([makeActivity(), makeActivity({ id: 'ungraded' })], {
    embedded: readStudentWork({ feedbacks }),
  });
  const state = play([
    {
      type: 'FEEDBACK_FETCH_SUCCESS',
      feedbacks: [elsewhere, fromService('ana', '1%'), { ...fromService('ana', '2%'), homeworkId: 'ungraded' }],
    },
    ...fetchOf('studentActivitiesResource', { syllabusInterval: makeInterval() }).done(list),
  ]);
  expect(read(state)).toEqual([{ ana: '90%', published: true, needsSync: false }]);
  expect(Object.keys(state.homeworkFeedbacks).sort()).toEqual(['activity', 'other year']);
});
