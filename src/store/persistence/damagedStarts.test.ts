import { randomBytes } from 'node:crypto';
import * as fs from 'node:fs';
import { isPlainObject } from 'es-toolkit';
import { folders } from '@/platform/files/files';
import { device } from '@/platform/pretend/pretend';
import * as keyValueStore from '@/platform/storage/keyValueStore';
import { appReducer } from '../appReducer';
import { configureStore } from '../configureStore';
import { makeUser } from '../fixtures';
import { FileSystemBackend } from './FileSystemBackend';
import { type PersistedPath, persistedPaths } from './persistedPaths';
import { CacheStorage } from './storages';
import { setStoredUserTagsAndTagKinds } from './storedUser';
import { keepDevice, killApp, leaveApp, startApp, valueAt } from './testing/killApp';
import { essay, workOnEveryPath, writeEverywhere } from './testing/workOnEveryPath';

jest.useFakeTimers({ doNotFake: ['nextTick', 'queueMicrotask', 'setImmediate'] });

const initial = appReducer(undefined, { type: 'PRIME_STATE' });
const filesOf = ({ storage }: PersistedPath) =>
  storage === 'data' ? new FileSystemBackend({}, folders.documents) : new CacheStorage();

const damages: [string, (text: string, value: unknown) => string | Buffer][] = [
  ['cut in half', (text) => text.slice(0, text.length / 2)],
  ['emptied', () => ''],
  ['filled with random bytes', (text) => randomBytes(text.length)],
  ['replaced by JSON of another kind', (_, value) => (isPlainObject(value) ? '{"@saved":[7]}' : '{"@saved":{"a":7}}')],
];

test.each(damages)('one file that was %s costs its own path alone', async (_, damage) => {
  await setStoredUserTagsAndTagKinds(makeUser(), [], []);
  const store = await startApp();
  for (const action of workOnEveryPath('new')) store.dispatch(action);
  await leaveApp();
  const restore = await keepDevice();
  const whole = (await startApp()).getState();

  const inFiles = persistedPaths.filter(({ path }) => !['googleAuth.refreshToken', 'setAside'].includes(path));
  for (const damaged of inFiles) {
    await killApp();
    await restore();
    const files = filesOf(damaged);
    const name = damaged.storedAs ?? damaged.path;
    const content = damage(fs.readFileSync(files.filePath(name), 'utf8'), valueAt(whole, damaged.path));
    fs.writeFileSync(files.filePath(name), content);
    device.told = [];

    const state = (await startApp()).getState();
    await leaveApp();
    for (const { path } of persistedPaths) {
      const expected = valueAt(path === damaged.path ? initial : whole, path);
      expect([damaged.path, path, valueAt(state, path)]).toEqual([damaged.path, path, expected]);
    }
    expect(fs.existsSync(files.filePath(name))).toBe(false);
    expect(fs.readFileSync(`${files.folderPath}/unreadable/${name}`)).toEqual(Buffer.from(content));
    const reports = device.told.filter(({ service, call }) => service === 'crashReports' && call === 'exception');
    expect(reports.map(({ args }) => args[1])).toMatchObject([{ tags: { path: damaged.path } }]);
  }
});

test('what was written last and cannot be read costs nothing that lay there before', async () => {
  await killApp();
  fs.rmSync(folders.documents, { recursive: true, force: true });
  await setStoredUserTagsAndTagKinds(makeUser(), [], []);
  const write = async (id: string, text: string) => {
    const store = await startApp();
    for (const action of writeEverywhere(id, text)) store.dispatch(action);
    await leaveApp();
    return (await startApp()).getState().chapterAnswers.map(({ exerciseId }) => exerciseId);
  };
  await write('year', essay);
  expect(await write('last', 'Um')).toEqual(['year', 'last']);
  const changes = filesOf({ path: 'chapterAnswers', storage: 'data' }).filePath('chapterAnswers.changes');
  fs.writeFileSync(changes, 'damaged');
  await killApp();
  // A full device can't even move the damaged file out of the way.
  device.cut(() => 'refuse');
  expect((await configureStore()).getState().chapterAnswers).toMatchObject([{ exerciseId: 'year' }]);
  expect(await write('next', 'Dois')).toEqual(['year', 'next']);
});

test('an entry of an earlier version that the phone gives no more back keeps nothing new from being saved', async () => {
  const key = 'vn.chapterAnswers';
  await setStoredUserTagsAndTagKinds(makeUser(), [], []);
  await filesOf({ path: 'chapterAnswers', storage: 'data' }).removeItem('chapterAnswers');
  await keyValueStore.write(key, 'x'.repeat(3 * 1024 ** 2));
  const { read } = keyValueStore;
  jest.spyOn(keyValueStore, 'read').mockImplementation(async (keys) => {
    const found = await read(keys);
    if (Object.values(found).some((text) => text && text.length > 2 * 1024 ** 2)) throw new Error('Row too big');
    return found;
  });
  const answer = { activityId: 'c', exerciseId: 'one', questionId: null, memberId: 'ana', textAnswer: 'mine' };
  (await startApp()).dispatch({ type: 'NEW_CHAPTER_ANSWER', answer });
  await leaveApp();
  expect((await startApp()).getState().chapterAnswers).toMatchObject([{ textAnswer: 'mine' }]);
});
