import { device } from '@/platform/pretend/pretend';
import { openAs } from './testing/openAs';
import { otherRequests, requestsWithId } from './testing/requests';

jest.mock('@/store/persistence/storages', () => jest.requireActual('./testing/pretendStorages'));

afterEach(() => jest.useRealTimers());

/** How many seconds a request may wait. An export may take longer: the school first writes files to Google Drive. */
const limitOf = (address: string) => (/export/.test(address) ? 90 : 30);

const all = [
  ...Object.entries(requestsWithId).map(([name, create]) => [name, create.bind(null, 'some-id')] as const),
  ...Object.entries(otherRequests),
];

test.each(all)('%s does not wait for ever for a school that says nothing', async (_, create) => {
  const app = await openAs('caio');
  const { setImmediate } = globalThis;
  const rest = () => new Promise<void>((resolve) => setImmediate(resolve));
  jest.useFakeTimers({ doNotFake: ['nextTick', 'queueMicrotask', 'setImmediate', 'performance'] });
  let seconds = 0;
  const waiting = new Map<Request, number>();
  const tooLong: string[] = [];
  let asked = 0;
  device.school((request) => {
    asked += 1;
    waiting.set(request, seconds);
    return new Promise((_, reject) => {
      request.signal.addEventListener('abort', () => {
        waiting.delete(request);
        reject(new TypeError('Network request failed'));
      });
    });
  });
  void Promise.resolve()
    .then(() => app.dispatch(create(app)))
    .catch(() => undefined);
  for (; seconds < 200; seconds += 5) {
    for (let turns = 0; turns < 4; turns += 1) await rest();
    for (const [{ url }, from] of waiting) {
      if (seconds - from > limitOf(url)) tooLong.push(`${url}, after ${seconds - from} s`);
    }
    jest.advanceTimersByTime(5000);
  }
  expect(asked).toBeGreaterThan(0);
  expect(tooLong).toEqual([]);
});
