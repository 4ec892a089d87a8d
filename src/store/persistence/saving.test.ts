import { pick } from 'es-toolkit';
import { eventBus } from '@/common/eventBus';
import { flushPromises } from '@/common/promiseUtils';
import { RequestError } from '@/common/RequestError';
import * as files from '@/platform/files/files';
import { device } from '@/platform/pretend/pretend';
import type { AppStore } from '../configureStore';
import { fetchOf, makeUser } from '../fixtures';
import type { SliceName } from '../rootReducer';
import { persistedPaths } from './persistedPaths';
import { purgeCachedState, storageFactory } from './storages';
import { removeStoredUser, setStoredUserTagsAndTagKinds } from './storedUser';
import { leaveApp, readFiles, startApp } from './testing/killApp';
import { essay, workOnEveryPath, writeEverywhere } from './testing/workOnEveryPath';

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

/** Notes the path of each write from now on. */
function watchWrites() {
  const written: string[] = [];
  device.cut((step) => {
    const path = /^move .*\/vn\.(.+)\.json$/.exec(step)?.[1];
    if (path) written.push(path);
    return undefined;
  });
  return written;
}

/** The paths whose entries hold this text. A short one without space or quote may match encrypted files by chance. */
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
  expect(written.sort()).toEqual(['answers', 'localActivityAnswers']);
});

test('typing without a pause is saved on the way, up to the last letter', async () => {
  const written = watchWrites();
  for (let at = 0; at < 10_000; at += 50) {
    type(`letter ${at}`);
    await pass(50);
  }
  expect(written.length).toBeLessThanOrEqual(2 * 34);
  await pass(250);
  expect(filesWith('letter 9950')).toEqual(['answers', 'localActivityAnswers']);
});

const growing = persistedPaths.flatMap(({ path, recordsAt }) => (recordsAt ? [path as SliceName] : []));

test('after a year a letter costs little, in the next run too, and the latest is what comes back', async () => {
  const write = async (text: string, id = 'one') => {
    const before = readFiles();
    for (const action of writeEverywhere(id, text)) store.dispatch(action);
    await pass(300);
    const written = [...readFiles()].filter(([path, text]) => before.get(path) !== text);
    const held = pick(store.getState(), growing);
    store = await startApp();
    expect(pick(store.getState(), growing)).toEqual(held);
    return written.map(([, { length }]) => length < 5000);
  };
  const little = growing.map(() => true);
  const much = growing.map(() => false);
  expect(await write(essay, 'year')).toEqual(much);
  expect(await write('Um')).toEqual(little);
  expect(await write('Dois')).toEqual(little);
  // The changes to the previous value are still in their file. They must not be applied to the new one.
  expect(await write(essay)).toEqual(much);
  expect(await write('Três')).toEqual(little);
});

test('when a record leaves a long list, the text of those behind it is not made again', async () => {
  for (const id of ['one', 'two', 'three']) for (const action of writeEverywhere(id, essay)) store.dispatch(action);
  const [first] = store.getState().chapterAnswers;
  if (!first) throw new Error('no answer');
  store.dispatch({ type: 'CLEAN_CHAPTER_ANSWER', answer: first });
  await pass(300);
  const stringify = jest.spyOn(JSON, 'stringify');
  store.dispatch({ type: 'ON_CHAPTER_ANSWER_DELETED_ON_REMOTE', answer: first });
  await pass(300);
  const texts = stringify.mock.results.map(({ value }) => String(value));
  stringify.mockRestore();
  expect(texts.filter((text) => text.includes(essay))).toEqual([]);
  expect((await startApp()).getState().chapterAnswers).toEqual(store.getState().chapterAnswers);
});

test('where a nearly full device has no room for a whole year, it still takes what is new', async () => {
  for (const action of writeEverywhere('year', essay)) store.dispatch(action);
  await pass(300);
  device.cut((step) => (/vn\.\w+\.json$/.test(step) ? 'refuse' : undefined));
  for (const id of ['one', 'two']) {
    for (const action of writeEverywhere(id, essay)) store.dispatch(action);
    await pass(300);
  }
  const held = pick(store.getState(), growing);
  expect(pick((await startApp()).getState(), growing)).toEqual(held);
});

test('what changes while the app is hidden, where timers stand still, is saved at once', async () => {
  device.state('background');
  type('Sim');
  await flushPromises();
  device.state('active');
  expect(filesWith('"Sim"')).toEqual(['answers', 'localActivityAnswers']);
});

test('a refused write is tried again without a new change, and reported once', async () => {
  device.cut((step) => (step.includes('vn.answers') || step.includes('vn.localA') ? 'refuse' : undefined));
  device.told = [];
  type('Sim');
  await pass(60_000);
  expect(reports().map(({ args }) => args[1])).toMatchObject([
    { tags: { path: 'answers' } },
    { tags: { path: 'localActivityAnswers' } },
  ]);
  device.cut(() => undefined);
  await pass(5000);
  expect(filesWith('"Sim"')).toEqual(['answers', 'localActivityAnswers']);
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

test('short of space people are warned, on a full device the cache is written no more, and what a person made is saved all the same', async () => {
  const warnings: unknown[] = [];
  const stop = eventBus.subscribe('storage.quota.depleted', (warning) => warnings.push(warning));
  const change = (name: string) => {
    type(name);
    store.dispatch({ type: 'FETCH_TAG_COMBINATIONS_SUCCESS', data: [[name]] });
    return pass(300);
  };
  device.freeBytes(100 * MB);
  await change('enough');
  device.freeBytes(1 * MB);
  await change('short');
  stop();
  device.freeBytes(0.9 * MB);
  await change('full');
  expect(filesWith('short')).toEqual(['tagCombinations']);
  expect(filesWith('full')).toEqual(['answers', 'localActivityAnswers']);
  expect(warnings).toEqual([{ availableStorageSpace: 1, context: 'Writing Redux State to Cache' }]);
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
  device.freeBytes(0.5 * MB);
  for (const action of workOnEveryPath('new')) store.dispatch(action);
  type('Ana respondeu');
  await pass(300);
  await removeStoredUser();
  store.dispatch({ type: 'LOGOUT_SUCCESS' });
  // The next person signs in before the sign-out has emptied the device.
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
    'vn.openSignups.json',
    'vn.setAside.json',
    'vn.unsentOwner.json',
    'vn.user.membershipId.json',
  ]);
  expect(filesWith('Ana ')).toEqual(['localActivityAnswers']);
});
