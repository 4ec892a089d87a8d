import { saveHomeworkFeedback, submitHomeworkFeedback } from '@/actions/activities/homeworkFeedback';
import { openDevices } from '@/actions/testing/notebooks/openDevices';
import { type Fault, openLine } from '@/actions/testing/openLine';
import { getActivitySyncedFeedbacks, getActivityUnsyncedFeedbacks } from '@/data/selectors/activityFeedbacks';

jest.mock('@/common/getTick', () => jest.requireActual('@/actions/testing/pretendTick'));
jest.mock('@/data/network/requestQueue', () => jest.requireActual('@/actions/testing/pretendQueue'));
jest.mock('@/store/persistence/storages', () => jest.requireActual('@/actions/testing/pretendStorages'));

const line = openLine();
const overdue = 250_000;

async function openGrading() {
  line.repair();
  const [phone] = await openDevices(line, 'drafts');
  const { state } = line.school;
  state.feedbacks = [];
  const [activity] = state.activities;
  if (!activity) throw new Error('There is no activity');
  activity.author_id = phone.user.membershipId;
  const [studentId = ''] = activity.assigned_students;
  return {
    phone,
    async grade(grade: string, { publish = false, fault }: { publish?: boolean; fault?: Fault } = {}) {
      const { dispatch } = phone.store;
      const feedback = { homeworkId: activity.id, exerciseId: 'one', questionId: 'q', studentId, comment: null, grade };
      dispatch(saveHomeworkFeedback(feedback));
      if (fault) line.fault(fault, '/feedback');
      dispatch(submitHomeworkFeedback({ homeworkId: activity.id, publish, fetchHomeworkReportOnSuccess: false }));
      await line.settle();
    },
    held: () => state.feedbacks.map(({ grade, published }) => [grade, published]),
    /** How many the teacher sees as saved, and how many as unsaved. */
    shown: () =>
      [getActivitySyncedFeedbacks, getActivityUnsyncedFeedbacks].map(
        (select) => select(phone.store.getState(), activity.id).length,
      ),
    waiting: () => getWaiting(phone.store.getState().homeworkFeedbacks[activity.id]),
  };
}

const getWaiting = (feedbacks: { needsSync: boolean }[] = []) => feedbacks.filter(({ needsSync }) => needsSync).length;
const lateWork: Fault = { kind: 'late work', ms: 60_000, isSilent: false };

test.each([
  ['while the app runs', false],
  ['also after a restart', true],
])('a grade outlives the earlier one that lands after it, %s', async (_, hasEnded) => {
  const { grade, held, phone, waiting } = await openGrading();
  await grade('10%', { fault: lateWork });
  await grade('100%');
  expect(held()).toEqual([['100%', false]]);
  if (hasEnded) {
    await line.wait(1000);
    line.kill();
    await phone.restart();
  }
  await line.wait(70_000);
  expect(held()).toEqual([['10%', false]]);
  await line.wait(overdue);
  expect([held(), waiting()]).toEqual([[['100%', false]], 0]);
});

test('a grade that was handed back is never sent again', async () => {
  const { grade, waiting } = await openGrading();
  await grade('10%', { fault: { kind: 'lost reply' } });
  await grade('100%', { publish: true });
  line.takeReceived();
  await line.wait(overdue);
  expect(waiting()).toBe(0);
  expect(line.takeReceived().filter(({ path }) => path.endsWith('/feedback'))).toEqual([]);
});

test('a grade that was never saved is sent by its teacher alone', async () => {
  const { grade, held, waiting } = await openGrading();
  await grade('50%', { fault: { kind: 'lost request' } });
  await line.wait(overdue);
  expect([held(), waiting()]).toEqual([[], 1]);
});

test('a grade that the school has accepted is saved, whatever became of the request before it', async () => {
  const { grade, shown, waiting } = await openGrading();
  await grade('10%', { fault: { kind: 'lost reply' } });
  expect(shown()).toEqual([0, 1]);
  await grade('100%');
  expect([shown(), waiting()]).toEqual([[1, 0], 1]);
});
