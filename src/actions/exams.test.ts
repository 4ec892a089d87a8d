import { changeExamDevice, startExam, syncExam } from './exams';
import { logout } from './login';
import { answer, photo } from './testing/notebooks/content';
import { createExam } from './testing/notebooks/exam';
import { tellHeld } from './testing/notebooks/Notebook';
import { openDevices } from './testing/notebooks/openDevices';
import { firstQuestion } from './testing/notebooks/questions';
import { openLine } from './testing/openLine';
import type { TestDevice } from './testing/TestDevice';

jest.mock('@/platform/network/transfers', () => jest.requireActual('./testing/pretendTransfers'));
jest.mock('@/store/persistence/storages', () => jest.requireActual('./testing/pretendStorages'));

const line = openLine();
const exam = createExam(line);
const statusOn = ({ store }: TestDevice) => store.getState().examSyncStatus.exam;

let phone: TestDevice;
let tablet: TestDevice;
beforeEach(async () => {
  line.repair();
  [phone, tablet] = await openDevices(line);
});

it('is open on one device at a time, and takes the answers along', async () => {
  await exam.open(phone);
  exam.write(phone, firstQuestion, answer({ textAnswer: 'Sim' }));
  await exam.sync(phone);
  await expect(tablet.store.dispatch(startExam('exam'))).rejects.toThrow();
  expect([statusOn(phone), statusOn(tablet)]).toEqual(['success', 'device-conflict']);

  await exam.open(tablet);
  await phone.store.dispatch(syncExam('exam'));
  expect([statusOn(phone), statusOn(tablet)]).toEqual(['device-conflict', 'success']);
  exam.write(tablet, firstQuestion, answer({ textAnswer: 'Não' }));
  await exam.sync(tablet);
  expect(tellHeld(line, exam, firstQuestion)).toBe('Não');
});

it('tells of a school that says nothing while there is time to try again', async () => {
  line.fault({ kind: 'late work', ms: 60_000, isSilent: true }, '/start');
  const refused = expect(phone.store.dispatch(startExam('exam'))).rejects.toThrow('timed out');
  await line.wait(31_000);
  expect(statusOn(phone)).toBe('error');
  await refused;
  await line.wait(30_000);
  await phone.store.dispatch(startExam('exam'));
  expect(statusOn(phone)).toBe('success');
});

it('keeps what was written since it opened, when the reply to a second press comes', async () => {
  line.fault({ kind: 'slow reply', ms: 5000 }, '/change-device');
  const first = phone.store.dispatch(changeExamDevice('exam'));
  await exam.open(phone);
  exam.write(phone, firstQuestion, answer({ textAnswer: 'Sim' }));
  await exam.sync(phone);
  exam.write(phone, firstQuestion, answer({ textAnswer: 'Não' }));
  await exam.sync(phone);
  await line.wait(5000);
  await first;
  await exam.sync(phone);
  expect(tellHeld(line, exam, firstQuestion)).toBe('Não');
  expect(exam.isWaiting(phone)).toBe(false);
});

it('takes its last answers to the school when the student signs out, photos first, not as final', async () => {
  await exam.open(phone);
  exam.write(phone, firstQuestion, answer({ textAnswer: 'Sim', photoURIs: [photo('1.jpg')] }));
  const left = phone.store.dispatch(logout());
  await line.wait(1000);
  await left;
  expect(tellHeld(line, exam, firstQuestion)).toBe('Sim + 1.jpg');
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

it('keeps the answers that the school refused, for the next time', async () => {
  await exam.open(phone);
  exam.write(phone, firstQuestion, answer({ textAnswer: 'Sim' }));
  // Twice: after the first refusal the app fits the answers to the exercises that the exam has now, and sends them
  // again by itself.
  for (const _ of [1, 2]) line.fault({ kind: 'refusal', status: 422, body: {} });
  await exam.sync(phone);
  expect(tellHeld(line, exam, firstQuestion)).toBe('');
  await exam.sync(phone);
  expect(tellHeld(line, exam, firstQuestion)).toBe('Sim');
});
