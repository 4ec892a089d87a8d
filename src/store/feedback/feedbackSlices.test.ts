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
  const graded = play([give('ana', '50%'), give('bia', '60%'), give('caio', '70%')]);
  const homeworkFeedbacks = graded.homeworkFeedbacks.activity?.slice(0, 2) ?? [];
  const submission = { homeworkId: 'activity', memberId: 'teacher', publish: true, homeworkFeedbacks };
  const sending = play([{ type: 'HOMEWORK_FEEDBACK_SUBMIT_REQUEST', ...submission }, give('bia', '100%')], graded);
  expect(sending.homeworkFeedbackSubmissionStatus).toMatchObject({ publishing: true, saving: false });
  const sent = play([{ type: 'HOMEWORK_FEEDBACK_SUBMIT_SUCCESS', ...submission, isForGood: true }], sending);
  expect(read(sent)).toEqual([
    { ana: '50%', published: true, needsSync: false },
    { bia: '100%', published: false, needsSync: true },
    { caio: '70%', published: false, needsSync: true },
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
