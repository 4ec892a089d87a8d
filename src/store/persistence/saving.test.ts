import { eventBus } from '@/common/eventBus';
import { flushPromises } from '@/common/promiseUtils';
import { RequestError } from '@/common/RequestError';
import { makeAnswer } from '@/model/activities/fixtures';
import * as files from '@/platform/files/files';
import { device } from '@/platform/pretend/pretend';
import { putAnswers } from '../answers/answerTree';
import type { AppStore } from '../configureStore';
import { fetchOf, makeUser } from '../fixtures';
import { purgeCachedState, storageFactory } from './storages';
import { toText } from './storedText';
import { removeStoredUser, setStoredUserTagsAndTagKinds } from './storedUser';
import { leaveApp, readFiles, startApp } from './testing/killApp';
import { workOnEveryPath } from './testing/workOnEveryPath';

jest.useFakeTimers({ doNotFake: ['nextTick', 'queueMicrotask', 'setImmediate'] });

const MB = 1024 * 1024;
const ana = makeUser({ name: 'Ana Souza', token: 'Bearer access-token' });
let store: AppStore;

beforeEach(async () => {
  await setStoredUserTagsAndTagKinds(ana, [], []);
  store = await startApp();
  await pass(1000);
});

afterEach(async () => {
  device.freeBytes(8 * 1024 * MB);
  for (const folder of [files.folders.documents, files.folders.cache]) await files.remove(folder);
});

/** Lets the clock run, and the writes that are due meanwhile end. */
async function pass(ms: number) {
  jest.advanceTimersByTime(ms);
  await flushPromises();
}

const type = (textAnswer: string, activityId = 'activity', exerciseId = 'one') =>
  store.dispatch({
    type: 'NEW_ANSWER_FOR_ACTIVITY',
    answer: { activityId, exerciseId, questionId: null, memberId: 'ana', textAnswer },
    isCleared: false,
  });

/** The paths whose entries were written, once for each time. */
function watchWrites() {
  const written: string[] = [];
  device.cut((step) => {
    const path = /^move .*\/vn\.(.+)\.json$/.exec(step)?.[1];
    if (path) written.push(path);
    return undefined;
  });
  return written;
}

/** The paths whose entries hold this text. */
const filesWith = (text: string) =>
  [...readFiles()]
    .filter(([, content]) => content.includes(text))
    .map(([path]) => /vn\.(.+)\.json$/.exec(path)?.[1] ?? path)
    .sort();

const reports = () => device.told.filter(({ service, call }) => service === 'crashReports' && call === 'exception');

test('a hundred changes within 300 ms are one write of each path that they concern', async () => {
  const written = watchWrites();
  for (let count = 0; count < 100; count += 1) {
    type('a'.repeat(count));
    await pass(2);
  }
  await pass(300);
  expect(written).toEqual(['latestAnswers']);
});

test('typing without a pause is saved on the way, up to the last letter', async () => {
  const written = watchWrites();
  for (let at = 0; at < 10_000; at += 50) {
    type(`letter ${at}`);
    await pass(50);
  }
  expect(written.length).toBeLessThanOrEqual(34);
  await pass(250);
  expect(filesWith('letter 9950')).toEqual(['latestAnswers']);
});

test('a letter costs little, however much was answered in the year, and the rest waits for a pause', async () => {
  const essay = 'Lorem ipsum dolor. '.repeat(150);
  const year = Array.from({ length: 8000 }, (_, index) => ({
    ...makeAnswer(`exercise ${index}`),
    activityId: `activity ${index % 400}`,
  }));
  const text = toText(putAnswers({}, year, () => false));
  for (const path of ['answers', 'localActivityAnswers']) await storageFactory('data').setItem(path, text);
  store = await startApp();
  await leaveApp();
  const before = readFiles();
  const written = watchWrites();
  type(essay);
  await pass(300);
  const changed = [...readFiles()].filter(([path, text]) => before.get(path) !== text);
  expect(changed.map(([, text]) => text.length < 5000)).toEqual([true]);
  expect(written).toEqual(['latestAnswers']);

  await pass(30_000);
  expect(filesWith(essay)).toEqual(['answers', 'localActivityAnswers']);
  written.length = 0;
  await pass(100_000);
  await leaveApp();
  expect(written).toEqual([]);
});

test('what was typed last lies over what was saved before, for whoever typed it', async () => {
  type('Um');
  await leaveApp();
  type('Dois');
  await pass(300);
  const read = async () => {
    store = await startApp();
    const { answers, localActivityAnswers } = store.getState();
    return [answers, localActivityAnswers].map((one) => one.activity?.ana?.one?.map(({ textAnswer }) => textAnswer));
  };
  expect(await read()).toEqual([['Dois'], ['Dois']]);

  // The process dies when all is saved, but the small entry is still there.
  for (let index = 0; index < 20; index += 1) type('Sim', 'another', `${index}`);
  type('Três');
  const died = device.cut((step) =>
    step.startsWith('remove') && step.includes('latestAnswers') ? 'before' : undefined,
  );
  await Promise.race([leaveApp(), died]);
  await died;
  expect(await read()).toEqual([['Três'], ['Três']]);
});

test('what changes while the app is hidden, where timers stand still, is saved at once', async () => {
  device.state('background');
  type('Sim');
  await flushPromises();
  device.state('active');
  expect(filesWith('Sim')).toEqual(['answers', 'localActivityAnswers']);
});

test('a refused write is tried again without a new change, and reported once', async () => {
  device.cut((step) => (step.includes('vn.latestAnswers') ? 'refuse' : undefined));
  device.told = [];
  type('Sim');
  await pass(60_000);
  expect(reports().map(({ args }) => args[1])).toMatchObject([{ tags: { path: 'latestAnswers' } }]);
  device.cut(() => undefined);
  await pass(5000);
  expect(filesWith('Sim')).toEqual(['latestAnswers']);
});

test('a refresh under way leaves what was saved last', async () => {
  const { request, success } = fetchOf('subjectsResource', {});
  const subject = (name: string) => ({ math: { id: 'math', name, color: '#fff' } });
  for (const action of [request, success(subject('Frações')), request]) {
    store.dispatch(action);
    await pass(300);
  }
  expect((await startApp()).getState().subjectsResource).toMatchObject({ status: 'success', data: subject('Frações') });
});

test('short of space the cache grows no more, and what a person made is saved all the same', async () => {
  const warnings: unknown[] = [];
  const stop = eventBus.subscribe('storage.quota.depleted', (warning) => warnings.push(warning));
  const change = (name: string) => {
    type(name);
    store.dispatch({ type: 'FETCH_TAG_COMBINATIONS_SUCCESS', data: [[name]] });
    return pass(300);
  };
  device.freeBytes(100 * MB);
  await change('enough');
  device.freeBytes(99.9 * MB);
  await change('short');
  stop();
  expect(filesWith('enough')).toEqual(['tagCombinations']);
  expect(filesWith('short')).toEqual(['latestAnswers']);
  expect(warnings).toEqual([{ availableStorageSpace: expect.closeTo(99.9), context: 'Writing Redux State to Cache' }]);
});

test('purging the cache costs the files alone, until the next start', async () => {
  for (const action of workOnEveryPath('new')) store.dispatch(action);
  await leaveApp();
  const { tags, homeworks } = store.getState();
  await purgeCachedState();
  expect(await storageFactory('cache').getAllKeys()).toEqual([]);
  expect(store.getState().tags).toBe(tags);
  const started = (await startApp()).getState();
  expect([started.tags, started.homeworks]).toEqual([{}, homeworks]);
});

test('no file holds a token, a password or a member’s code, nor what an error knew of its request', async () => {
  store.dispatch({ type: 'LOGIN_SUCCESS', data: ana });
  store.dispatch({ type: 'UPDATE_PASSWORD', password: 'segredo123' });
  for (const action of workOnEveryPath('new')) store.dispatch(action);
  store.dispatch({ type: 'GOOGLE_AUTH_SUCCESS', refreshToken: 'google-token' });
  const request = { url: 'https://school/a?code=secret', method: 'GET', headers: { 'X-Code': 'secret' } };
  const error = new RequestError('GET https://school/a?code=secret', 503, request);
  store.dispatch(fetchOf('tagsResource', {}).request);
  store.dispatch({ ...fetchOf('tagsResource', {}).error, error } as never);
  await leaveApp();
  expect(filesWith('RequestError')).toEqual(['tagsResource']);
  for (const secret of ['access-token', 'segredo123', 'google-token', 'code-of-rui', 'secret']) {
    expect([secret, filesWith(secret)]).toEqual([secret, []]);
  }
  expect((await startApp()).getState().googleAuth.refreshToken).toBe('google-token');
});

test('on a full device nothing of a student stays behind but the answers that wait for them', async () => {
  store.dispatch({ type: 'LOGIN_SUCCESS', data: ana });
  for (const action of workOnEveryPath('old')) store.dispatch(action);
  await leaveApp();
  device.freeBytes(50 * MB);
  for (const action of workOnEveryPath('new')) store.dispatch(action);
  type('Ana respondeu');
  await pass(300);
  await removeStoredUser();
  store.dispatch({ type: 'LOGOUT_SUCCESS' });
  // The next one signs in before the clean-up has reached the device.
  const bia = makeUser({ membershipId: 'bia' });
  await setStoredUserTagsAndTagKinds(bia, [], []);
  store.dispatch({ type: 'LOGIN_SUCCESS', data: bia });
  store.dispatch({ type: 'FETCH_TAG_COMBINATIONS_SUCCESS', data: [['bia']] });
  await pass(300);

  const names = [...readFiles().keys()].map((path) => path.slice(path.lastIndexOf('/') + 1));
  expect(names.sort()).toEqual([
    'user.secret',
    'vn.activeSessionId.json',
    'vn.localActivityAnswers.json',
    'vn.setAside.json',
    'vn.unsentOwner.json',
    'vn.user.membershipId.json',
  ]);
  expect(filesWith('Ana')).toEqual(['localActivityAnswers']);
});
