import '@/actions/testing/pretendAll';
import { answer } from '@/actions/testing/notebooks/content';
import { createExam } from '@/actions/testing/notebooks/exam';
import { tellHeld } from '@/actions/testing/notebooks/Notebook';
import { openDevices } from '@/actions/testing/notebooks/openDevices';
import { firstQuestion, questionIds, syllabusInterval } from '@/actions/testing/notebooks/questions';
import { type Fault, openLine } from '@/actions/testing/openLine';
import type { TestDevice } from '@/actions/testing/TestDevice';
import { sendUnsent } from '@/actions/writes/sendUnsent';
import { getActivityProgressByIdGetter } from '@/data/selectors/activityAnswers';
import { makeActivity } from '@/model/activities/fixtures';
import { getAnswerSubmissionStatus } from '@/store/answers/submissionStatuses';
import { fetchOf } from '@/store/fixtures';

const line = openLine();
const exam = createExam(line);

async function open(type: string) {
  line.repair();
  const [phone, tablet, classmate] = await openDevices(line, type);
  await (type === 'exam' ? exam : exam.asHomework).open(phone);
  exam.write(phone, firstQuestion, answer({ textAnswer: 'Sim' }));
  return {
    phone,
    tablet,
    classmate,
    /** Gives whether the student is told that all is handed in. */
    async handIn(examExpiredAt?: Date) {
      line.takeReceived();
      await exam.submit(phone, { isFinal: true, examExpiredAt });
      const status = getAnswerSubmissionStatus(phone.store.getState(), {
        activityId: exam.id,
        isFinalSubmission: true,
      });
      expect(status).toMatchObject({ inProgress: false, done: true });
      return status.success;
    },
  };
}

const isHandedIn = () =>
  tellHeld(line, exam, firstQuestion) === 'Sim + final' && Boolean(line.school.state.deliveries[0]?.finished_at);

const cuts: [moment: string, path: string, fault: Fault][] = [
  ['before the answers arrive', '/answers', { kind: 'lost request' }],
  ['after the answers arrived', '/answers', { kind: 'lost reply' }],
  ['before the finish arrives', '/finish', { kind: 'lost request' }],
  ['after the finish arrived', '/finish', { kind: 'lost reply' }],
];

describe.each([
  ['an exam', 'exam'],
  ['a homework', 'homework'],
])('of %s', (_, type) => {
  test.each(cuts)('the line is cut %s: the next attempt hands in, once', async (_, path, fault) => {
    const { phone, handIn } = await open(type);
    for (let attempt = 0; attempt < 3; attempt += 1) line.fault(fault, path);
    expect(await handIn()).toBe(false);

    line.repair();
    expect(await handIn()).toBe(true);
    expect(isHandedIn()).toBe(true);
    expect(line.takeReceived().filter(({ path }) => path.endsWith('/finish')).length).toBeLessThanOrEqual(1);
    await line.wait(125_000);
    expect(isHandedIn()).toBe(true);
    expect(exam.isWaiting(phone)).toBe(false);
  });

  test('one lost finish is sent again at once', async () => {
    const { handIn } = await open(type);
    line.fault({ kind: 'slow request', ms: 60_000 }, '/finish');
    const done = handIn();
    await line.wait(30_000);
    expect(await done).toBe(true);
    expect(isHandedIn()).toBe(true);
  });
});

test.each([
  ['while the app runs', ''],
  ['also when the app has ended meanwhile', 'end'],
  ['also when the student has signed out meanwhile', 'sign-out'],
  ['also while another year is selected', 'year'],
  ['also if one before it has failed minutes ago', 'offline'],
])('a homework that was changed since outlives the attempt that was given up, %s', async (_, between) => {
  const { phone, classmate, handIn } = await open('homework');
  if (between === 'offline') {
    line.fault({ kind: 'lost request' }, '/answers');
    expect(await handIn()).toBe(false);
    line.setOnline(false);
    await line.wait(125_000);
    line.setOnline(true);
  }
  exam.write(phone, firstQuestion, answer({ textAnswer: 'Não' }));
  line.fault({ kind: 'late work', ms: 60_000, isSilent: false }, '/answers');
  expect(await handIn()).toBe(false);
  exam.write(phone, firstQuestion, answer({ textAnswer: 'Sim' }));
  expect(await handIn()).toBe(true);
  if (between === 'end') {
    await line.wait(1000);
    line.kill();
    await line.wait(125_000);
    expect(isHandedIn()).toBe(false);
    await phone.restart();
  }
  if (between === 'year') {
    const { dispatch } = phone.store;
    const { startDate: endDate } = syllabusInterval;
    const earlier = { displayName: '2025', calendarYear: 2025, syllabusIds: [], startDate: new Date(0), endDate };
    dispatch({ type: 'SELECT_SYLLABUS_INTERVAL', interval: syllabusInterval });
    await exam.refresh(phone);
    const intervals = fetchOf('syllabusIntervalsResource', {}).done([syllabusInterval, earlier]);
    for (const action of [...intervals, ...fetchOf('syllabiResource', {}).done([])]) dispatch(action);
    dispatch({ type: 'SELECT_SYLLABUS_INTERVAL', interval: earlier });
  }
  if (between === 'sign-out') {
    const student = phone.user;
    phone.signIn(classmate);
    await line.wait(125_000);
    expect(isHandedIn()).toBe(false);
    phone.signIn(student);
  }
  await line.wait(125_000);
  expect(isHandedIn()).toBe(true);
  expect(exam.isWaiting(phone)).toBe(false);
});

test.each<[moment: string, path: string, fault: Fault, isFinished: boolean]>([
  ['before the answers arrive', '/answers', { kind: 'lost request' }, false],
  ['after the answers arrived', '/answers', { kind: 'lost reply' }, true],
  ['before the finish arrives', '/finish', { kind: 'lost request' }, true],
])('a homework that is left when the line is cut %s', async (_, path, fault, isFinished) => {
  const { phone, handIn } = await open('homework');
  for (let attempt = 0; attempt < 3; attempt += 1) line.fault(fault, path);
  expect(await handIn()).toBe(false);
  line.repair();
  await line.wait(125_000);
  expect([isHandedIn(), phone.store.getState().activityStatus.includes(exam.id)]).toEqual([isFinished, isFinished]);
  expect(exam.isWaiting(phone)).toBe(!isFinished);
  line.takeReceived();
  await line.wait(250_000);
  expect(line.takeReceived()).toEqual([]);
});

test('a homework that is changed after a lost reply waits for its student', async () => {
  const { phone, handIn } = await open('homework');
  line.fault({ kind: 'lost reply' }, '/answers');
  await handIn();
  exam.write(phone, firstQuestion, answer({ textAnswer: 'Não' }));
  await line.wait(250_000);
  expect(line.school.state.deliveries[0]?.finished_at).toBeNull();
  expect(exam.isWaiting(phone)).toBe(true);
});

test.each<[string, string, (phone: TestDevice) => Promise<unknown>, string]>([
  ['handed in again', 'homework', (phone) => exam.submit(phone, { isFinal: true }), 'Dois + final'],
  ['saved at the sign-out', 'exam', (phone) => phone.store.dispatch(sendUnsent()), 'Dois'],
])('a text that is corrected while the one before it is on its way, and %s, arrives', async (_, type, send, held) => {
  const { phone } = await open(type);
  line.fault({ kind: 'slow reply', ms: 4000 }, '/answers');
  void exam.submit(phone, { isFinal: type === 'homework' });
  await line.settle();
  exam.write(phone, firstQuestion, answer({ textAnswer: 'Dois' }));
  await line.waitFor(send(phone));
  expect(tellHeld(line, exam, firstQuestion)).toBe(held);
});

test('a homework that was begun reads so after signing out and in', async () => {
  const { phone, classmate } = await open('homework');
  const activity = makeActivity({ id: exam.id, exerciseIds: Object.keys(questionIds) });
  const isInProgress = () => {
    const state = phone.store.getState();
    return getActivityProgressByIdGetter(state)([activity])[exam.id]?.isInProgress;
  };
  const student = phone.user;
  phone.signIn(classmate);
  expect(isInProgress()).toBe(false);
  phone.signIn(student);
  expect(isInProgress()).toBe(true);
});

test('what is changed after a hand-in is not put back', async () => {
  const { phone, handIn } = await open('homework');
  line.fault({ kind: 'lost reply' }, '/answers');
  expect(await handIn()).toBe(false);
  await line.wait(30_000);
  expect(await handIn()).toBe(true);
  await line.wait(100_000);
  exam.write(phone, firstQuestion, answer({ textAnswer: 'Talvez' }));
  await exam.sync(phone);
  await line.wait(200_000);
  expect(tellHeld(line, exam, firstQuestion)).toBe('Talvez');
});

test('what another device hands in later is not put back by the phone that has lost a reply', async () => {
  const { phone, tablet, handIn } = await open('homework');
  line.fault({ kind: 'lost reply' }, '/answers');
  expect(await handIn()).toBe(false);
  expect(await handIn()).toBe(true);
  await line.wait(30_000);
  await exam.asHomework.open(tablet);
  exam.write(tablet, firstQuestion, answer({ textAnswer: 'Não' }));
  await exam.submit(tablet, { isFinal: true });
  expect(tellHeld(line, exam, firstQuestion)).toBe('Não + final');
  await line.wait(250_000);
  await phone.restart();
  await line.wait(250_000);
  expect(tellHeld(line, exam, firstQuestion)).toBe('Não + final');
});

test('an exam that was changed since is not taken for the one that arrived', async () => {
  const { phone, handIn } = await open('exam');
  for (let attempt = 0; attempt < 3; attempt += 1) line.fault({ kind: 'lost reply' }, '/finish');
  await handIn();
  exam.write(phone, firstQuestion, answer({ textAnswer: 'Não' }));
  expect(await handIn()).toBe(false);
});

test('the time of an exam ran out', async () => {
  const { handIn } = await open('exam');
  await handIn(new Date('2026-05-12T09:30:00'));
  const [answers, finish] = line.takeReceived();
  expect(answers?.path).toBe('/homeworks/exam/answers?exam_expired_at=2026-05-12T09%3A30%3A00');
  expect(finish?.body).toBe('{"forced_delivery":true}');
});
