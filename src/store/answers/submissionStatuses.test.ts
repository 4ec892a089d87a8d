import {
  answerSubmissionStatuses,
  answerSubmissionStatusInitialState,
  getAnswerSubmissionStatus,
} from './submissionStatuses';

const partial = { activityId: '1', isFinalSubmission: false };
const final = { activityId: '1', isFinalSubmission: true };
const error = new Error('refused');

const read = (state: Parameters<typeof getAnswerSubmissionStatus>[0]['answerSubmissionStatuses'], key = final) =>
  getAnswerSubmissionStatus({ answerSubmissionStatuses: state }, key);

const sent = { ...final, memberId: 'ana', submittedAnswersByExerciseId: {}, uploadedURIs: {} };

test('the hand-in and the saves on the way have statuses of their own', () => {
  const sending = answerSubmissionStatuses({}, { type: 'ANSWERS_SUBMIT_REQUESTED', ...sent });
  expect(read(sending)).toEqual({ ...answerSubmissionStatusInitialState, inProgress: true });
  expect(read(sending, partial)).toBe(answerSubmissionStatusInitialState);

  const accepted = answerSubmissionStatuses(sending, {
    type: 'ANSWERS_SUBMIT_SUCCESS',
    ...sent,
    isForGood: true,
  });
  expect(read(accepted)).toEqual({ ...answerSubmissionStatusInitialState, done: true, success: true });
});

test.each([
  ['ANSWERS_SUBMIT_FAILED', {}],
  ['ANSWERS_SUBMIT_SESSION_CONFLICT', { forbidden: true, conflict: true }],
  ['ANSWERS_SUBMIT_MISMATCHED_ANSWERS', { mismatchedAnswers: true }],
  ['ANSWERS_SUBMIT_FORBIDDEN', { forbidden: true }],
  ['ANSWERS_SUBMIT_FORBIDDEN_DEADLINE_EXCEEDED', { forbidden: true, deadlineExceeded: true }],
  ['ANSWERS_SUBMIT_FORBIDDEN_ALREADY_DELIVERED', { forbidden: true, alreadyDelivered: true }],
  ['ANSWERS_SUBMIT_ACTIVITY_NOT_FOUND', { activityNotFound: true }],
] as const)('%s tells why', (type, reason) => {
  const refused = answerSubmissionStatuses({}, { type, ...final, error });
  expect(read(refused)).toEqual({ ...answerSubmissionStatusInitialState, done: true, error, ...reason });
  expect(read(answerSubmissionStatuses(refused, { type: 'ANSWERS_SUBMIT_STATUS_RESET', ...final }))).toBe(
    answerSubmissionStatusInitialState,
  );
});

test.each([
  ['without a submission', {}],
  ['during one', answerSubmissionStatuses({}, { type: 'ANSWERS_SUBMIT_REQUESTED', ...sent })],
])('a reset %s changes nothing', (_, state) => {
  expect(answerSubmissionStatuses(state, { type: 'ANSWERS_SUBMIT_STATUS_RESET', ...final })).toBe(state);
});
