import { makeInterval } from '@/model/syllabi/fixtures';
import { createHighlight } from '../highlights';
import { openDevices } from '../testing/notebooks/openDevices';
import { openLine } from '../testing/openLine';
import { saveChapterAnswer } from './answers';

jest.mock('@/store/persistence/storages', () => jest.requireActual('../testing/pretendStorages'));

/** Of Android, to one service. All others wait, and their time runs out. */
const requestsAtOnce = 5;
const count = 40;

test('what was written in weeks without a line leaves room for what the screen asks the school', async () => {
  const line = openLine();
  const [{ store }] = await openDevices(line);
  store.dispatch({ type: 'SELECT_SYLLABUS_INTERVAL', interval: makeInterval() });
  await line.settle();
  line.setOnline(false);
  store.dispatch({ type: 'CONNECTION_STATUS_CHANGED', isOnline: false });
  for (let index = 0; index < count; index += 1) {
    const answer = { activityId: `chapter ${index % 4}`, exerciseId: `${index}`, questionId: null, photoURIs: [] };
    store.dispatch(saveChapterAnswer({ ...answer, textAnswer: 'Sim', attachments: [] }));
    store.dispatch(createHighlight('s', 'c', `<p>${index}</p>`, null, null, null, false, null, 'yellow'));
  }
  await line.settle();
  line.takeReceived();

  for (let index = 0; index < 10 * count; index += 1) line.fault({ kind: 'slow reply', ms: 1000 });
  line.setOnline(true);
  store.dispatch({ type: 'CONNECTION_STATUS_CHANGED', isOnline: true });
  await line.settle();
  const sent: number[] = [];
  for (let seconds = 0; seconds < 60; seconds += 1) {
    sent.push(line.takeReceived().length);
    await line.wait(1000);
  }
  expect(Math.max(...sent)).toBeLessThan(requestsAtOnce);
  const { chapterAnswers, highlights } = line.school.state;
  expect([chapterAnswers.length, highlights.length]).toEqual([count, count]);
});
