import { device } from '@/platform/pretend';
import { getAnswerSubmissionStatus } from '@/store/answers/submissionStatuses';
import type { Deferred } from '@/store/deferredActions';
import { changeExamDevice, startExam, syncExam } from './exams';
import { answer, createExam, firstQuestion, openDevices, tellHeld } from './testing/notebooks';
import { openLine } from './testing/openLine';
import type { TestDevice } from './testing/TestDevice';

jest.mock('@/store/persistence/storages', () => jest.requireActual('./testing/pretendStorages'));

const line = openLine();
const exam = createExam(line);
const statusOn = ({ store }: TestDevice) => store.getState().examSyncStatus.exam;
const reports = () => device.told.splice(0).filter(({ call }) => call === 'exception');

let phone: TestDevice;
let tablet: TestDevice;
beforeEach(async () => {
  line.repair();
  [phone, tablet] = await openDevices(line);
  reports();
});

it('is open on one device at a time, and takes the answers along', async () => {
  await phone.store.dispatch(startExam('exam'));
  exam.write(phone, firstQuestion, answer({ textAnswer: 'Sim' }));
  await exam.sync(phone);
  await expect(tablet.store.dispatch(startExam('exam'))).rejects.toThrow();
  expect([statusOn(phone), statusOn(tablet)]).toEqual(['success', 'device-conflict']);

  await tablet.store.dispatch(changeExamDevice('exam'));
  await phone.store.dispatch(syncExam('exam'));
  expect([statusOn(phone), statusOn(tablet)]).toEqual(['device-conflict', 'success']);
  exam.write(tablet, firstQuestion, answer({ textAnswer: 'Não' }));
  await exam.sync(tablet);
  expect(tellHeld(line, exam, firstQuestion)).toBe('Não');
});

it('is not thrown back by a sync that left before it moved here', async () => {
  await phone.store.dispatch(startExam('exam'));
  line.fault({ kind: 'slow reply', ms: 5000 }, '/sync');
  const synced = tablet.store.dispatch(syncExam('exam'));
  await line.settle();
  await tablet.store.dispatch(changeExamDevice('exam'));
  await line.wait(5000);
  await synced;
  expect(statusOn(tablet)).toBe('success');
});

const conflict = 'Exam already started in another device.';
const syncData = { seconds_to_start_date: 0, seconds_to_end_date: 60 };
type Refused = [action: (examId: string) => Deferred<Promise<void>>, status: number, body: object | undefined];

test.each<[...Refused, expected: string | undefined, isReported: boolean]>([
  [startExam, 403, { error: conflict, sync_data: syncData }, 'device-conflict', false],
  [startExam, 403, { error: 'another', sync_data: { seconds_to_start_date: '0' } }, 'error', false],
  [startExam, 403, undefined, 'error', false],
  [startExam, 500, undefined, 'error', true],
  [startExam, 400, { error: 'another' }, 'error', false],
  [changeExamDevice, 403, { error: 'another', sync_data: syncData }, 'device-change-error', false],
  [changeExamDevice, 403, undefined, 'device-change-error', false],
  [changeExamDevice, 502, undefined, 'device-change-error', true],
  [syncExam, 404, undefined, 'removed', false],
  [syncExam, 409, { error: conflict, sync_data: syncData }, 'device-conflict', false],
  [syncExam, 409, undefined, 'device-conflict', false],
  [syncExam, 500, undefined, 'error', false],
])('%p refused with %i %j ends in "%s"', async (action, status, body, expected, isReported) => {
  line.fault({ kind: 'refusal', status, body });
  const [outcome] = await Promise.allSettled([phone.store.dispatch(action('exam'))]);
  expect(outcome?.status).toBe(action === syncExam ? 'fulfilled' : 'rejected');
  expect(statusOn(phone)).toBe(expected);
  expect(reports()).toHaveLength(isReported ? 1 : 0);
});

test.each([
  [403, { error: 'exam already delivered' }, { forbidden: true, alreadyDelivered: true }],
  [403, { error: 'activity deadline exceeded' }, { forbidden: true, deadlineExceeded: true }],
  [403, { error: 'another' }, { forbidden: true, alreadyDelivered: false, deadlineExceeded: false }],
  [403, undefined, { forbidden: true }],
  [404, undefined, { forbidden: false, activityNotFound: true }],
  [409, undefined, { forbidden: true, conflict: true }],
  [422, undefined, { forbidden: false, mismatchedAnswers: true }],
  [500, undefined, { forbidden: false }],
])('answers refused with %i %j stay on the device', async (status, body, expected) => {
  exam.write(phone, firstQuestion, answer({ textAnswer: 'Sim' }));
  line.fault({ kind: 'refusal', status, body });
  await exam.sync(phone);
  const submission = getAnswerSubmissionStatus(phone.store.getState(), {
    activityId: 'exam',
    isFinalSubmission: false,
  });
  expect(submission).toMatchObject({ done: true, success: false, error: expect.any(Error), ...expected });
  expect(reports()).toHaveLength(
    status === 403 && !submission.alreadyDelivered && !submission.deadlineExceeded ? 1 : 0,
  );
  await exam.sync(phone);
  expect(tellHeld(line, exam, firstQuestion)).toBe('Sim');
});
