import { saveChapterAnswer } from '@/actions/answers/answers';
import { createHighlight } from '@/actions/highlights';
import { openDevices } from '@/actions/testing/notebooks/openDevices';
import { openLine } from '@/actions/testing/openLine';
import { platformUrl } from '@/common/addresses';
import { makeInterval } from '@/model/syllabi/fixtures';
import type { AppStore } from '@/store/configureStore';

jest.mock('@/store/persistence/storages', () => jest.requireActual('@/actions/testing/pretendStorages'));

/** Android lets five requests through to a service at a time. More would wait, and time out. */
const requestsAtOnce = 5;
const count = 40;
const line = openLine();
let store: AppStore;

const setOnline = (isOnline: boolean) => {
  line.setOnline(isOnline);
  store.dispatch({ type: 'CONNECTION_STATUS_CHANGED', isOnline });
};

beforeEach(async () => {
  [{ store }] = await openDevices(line);
  store.dispatch({ type: 'SELECT_SYLLABUS_INTERVAL', interval: makeInterval() });
  await line.settle();
  setOnline(false);
  for (let index = 0; index < count; index += 1) {
    const answer = { activityId: 'chapter', exerciseId: `${index}`, questionId: null, photoURIs: [], attachments: [] };
    store.dispatch(saveChapterAnswer({ ...answer, textAnswer: 'Sim' }));
    store.dispatch(createHighlight('s', 'c', `<p>${index}</p>`, null, null, null, false, null, 'yellow'));
  }
  await line.settle();
  line.takeReceived();
});

test('what was written in weeks without a line leaves room for what the screen asks the school', async () => {
  for (let index = 0; index < 10 * count; index += 1) line.fault({ kind: 'slow reply', ms: 1000 });
  setOnline(true);
  await line.settle();
  const sent: number[] = [];
  for (let seconds = 0; seconds < 60; seconds += 1) {
    sent.push(line.takeReceived().length);
    await line.wait(1000);
  }
  expect(Math.max(...sent)).toBeLessThan(requestsAtOnce);
  const { chapterAnswers, highlights } = line.school.state;
  expect([chapterAnswers.length, highlights.length]).toEqual([count, count]);
  line.repair();
});

test('what a bad line has kept back goes later, though the line was never lost', async () => {
  for (const path of ['/by-me', '/highlights/all-i-have']) line.fault({ kind: 'slow request', ms: 600_000 }, path);
  setOnline(true);
  await line.wait(60_000);
  await line.wait(3_600_000);
  const { chapterAnswers, highlights } = line.school.state;
  expect([chapterAnswers.length, highlights.length]).toEqual([count, count]);
});

test('many replies that were lost are looked for together', async () => {
  line.fault({ kind: 'slow reply', ms: 0 }, '/by-me');
  for (let index = 0; index < count; index += 1) line.fault({ kind: 'lost reply' }, '/chapter-answers/');
  setOnline(true);
  await line.wait(10_000);
  line.takeReceived();
  await line.wait(300_000);
  expect(line.takeReceived().filter(({ path }) => path.includes('/by-me')).length).toBe(1);
  expect(store.getState().chapterAnswers.some(({ syncStatus }) => syncStatus.needsCreate)).toBe(false);
});

test('a school that is too busy gets what waits every two minutes, not again and again without a pause', async () => {
  const faults = ['POST', 'PUT'].flatMap((method) => Array<string>(20 * count).fill(`${method} ${platformUrl}`));
  for (const path of faults) line.fault({ kind: 'refusal', status: 503 }, path);
  setOnline(true);
  await line.wait(5 * 60_000);
  const each = (faults.length - line.repair().length) / (2 * count);
  expect(each).toBeLessThanOrEqual(3); // at once, after two minutes and after four
  await line.wait(5 * 60_000);
  const { chapterAnswers, highlights } = line.school.state;
  expect([chapterAnswers.length, highlights.length]).toEqual([count, count]);
});
