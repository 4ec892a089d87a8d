import '@/actions/testing/pretendAll';
import { answer, photo } from '@/actions/testing/notebooks/content';
import { createExam } from '@/actions/testing/notebooks/exam';
import { tellHeld } from '@/actions/testing/notebooks/Notebook';
import { openDevices } from '@/actions/testing/notebooks/openDevices';
import { firstQuestion } from '@/actions/testing/notebooks/questions';
import { openLine } from '@/actions/testing/openLine';
import type { TestDevice } from '@/actions/testing/TestDevice';
import { device } from '@/platform/pretend/pretend';

jest.mock('@/platform/network/transfers', () => jest.requireActual('@/actions/testing/pretendTransfers'));

const line = openLine();
const exam = createExam(line);
const held = () => tellHeld(line, exam, firstQuestion);
const countSaves = () => line.takeReceived().filter(({ path }) => path.includes('/answers')).length;

async function open() {
  line.repair();
  device.state('active');
  const [phone, tablet] = await openDevices(line, 'exam');
  await exam.open(phone);
  await line.wait(200_000);
  line.takeReceived();
  return { phone, tablet };
}
const write = (phone: TestDevice, textAnswer: string) => exam.write(phone, firstQuestion, answer({ textAnswer }));

it.each([
  ['a choice', { choiceId: 'A' }, 0, 'A'],
  ['a photo', { photoURIs: [photo('a.jpg')] }, 0, 'a.jpg'],
  ['a text', { textAnswer: 'Sim' }, 15_000, 'Sim'],
])('saves %s after %#, once', async (_, content, pause, saved) => {
  const { phone } = await open();
  exam.write(phone, firstQuestion, answer(content));
  if (pause) {
    await line.wait(pause - 5000);
    expect(held()).toBe('');
  }
  await line.wait(5000);
  expect(held()).toBe(saved);
  await line.wait(600_000);
  expect(countSaves()).toBe(1);
});

it('saves at the latest after three minutes what is written without a pause', async () => {
  const { phone } = await open();
  for (let seconds = 0; seconds < 200; seconds += 5) {
    write(phone, `${seconds}`);
    await line.wait(5000);
  }
  expect(held()).not.toBe('');
});

it('saves as the app is hidden, also the last letters that its field stores only then', async () => {
  const { phone } = await open();
  write(phone, 'Si');
  device.state('background');
  write(phone, 'Sim');
  await line.settle();
  expect(held()).toBe('Sim');
});

it('tries again what the school did not take', async () => {
  const { phone } = await open();
  line.fault({ kind: 'refusal', status: 503 }, '/answers');
  write(phone, 'Sim');
  await line.wait(15_000);
  expect(held()).toBe('');
  await line.wait(180_000);
  expect(held()).toBe('Sim');
});

it.each([403, 404])('saves the last words of an exam once no web filter speaks for the school: %s', async (status) => {
  const { phone } = await open();
  for (let times = 0; times < 999; times += 1) line.fault({ kind: 'refusal', status });
  write(phone, 'Sim');
  await line.wait(3_600_000);
  expect(held()).toBe('');
  line.repair();
  await line.wait(240_000);
  expect(held()).toBe('Sim');
});

it('leaves an exam alone that goes on elsewhere, until its student opens it again', async () => {
  const { phone, tablet } = await open();
  await exam.open(tablet);
  write(phone, 'Sim');
  await line.wait(15_000);
  line.takeReceived();
  write(phone, 'Sim!');
  await line.wait(600_000);
  expect([countSaves(), held()]).toEqual([0, '']);
});
