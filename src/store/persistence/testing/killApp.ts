import * as fs from 'node:fs';
import { flushPromises } from '@/common/promiseUtils';
import * as appState from '@/platform/appState';
import { folders } from '@/platform/files/files';
import { parentOf } from '@/platform/files/paths';
import type { Stop } from '@/platform/listeners';
import * as connectivity from '@/platform/network/connectivity';
import { device } from '@/platform/pretend/pretend';
import * as credentialStore from '@/platform/storage/credentialStore';
import * as keyValueStore from '@/platform/storage/keyValueStore';
import type { AppState } from '../../appReducer';
import { type AppStore, configureStore } from '../../configureStore';
import { getStoredUser } from '../storedUser';

export const valueAt = (state: AppState, path: string): unknown =>
  path.split('.').reduce<unknown>((value, name) => (value as Record<string, unknown>)[name], state);

// Each ends a subscription of the app to its device: a dead process must hear nothing more.
const stops: Stop[] = [];
const heard =
  <Run>(listen: (run: Run) => Stop) =>
  (run: Run) => {
    const stop = listen(run);
    stops.push(stop);
    return stop;
  };
const { onChange } = appState;
const { watchKind } = connectivity;
jest.spyOn(appState, 'onChange').mockImplementation(heard(onChange));
jest.spyOn(connectivity, 'watchKind').mockImplementation(heard(watchKind));

/** Ends the app's process. Needs fake timers: real timers of the dead process would still write. */
export async function killApp() {
  jest.clearAllTimers();
  for (const stop of stops.splice(0)) stop();
  await device.restart();
  device.state('active');
}

/** Puts the app into the background, where it saves at once, and waits until that is done. */
export async function leaveApp() {
  device.state('background');
  await flushPromises();
  device.state('active');
}

/** A new process, up to where the stored user is signed in again. */
export async function startApp(): Promise<AppStore> {
  await killApp();
  const store = await configureStore();
  const user = await getStoredUser();
  if (user) store.dispatch({ type: 'LOGIN_SUCCESS', data: user });
  return store;
}

const root = parentOf(folders.documents);
const credentials = ['user', 'googleAuth.refreshToken'];

/** Every file on the device, keyed by its path. */
export const readFiles = () =>
  new Map(
    fs
      .readdirSync(root, { recursive: true, withFileTypes: true })
      .filter((entry) => entry.isFile())
      .map(({ parentPath, name }) => [`${parentPath}/${name}`, fs.readFileSync(`${parentPath}/${name}`, 'utf8')]),
  );

/** Keeps what lies on the device, and gives what puts it back. */
export async function keepDevice(): Promise<() => Promise<void>> {
  const kept = readFiles();
  const entries = await keyValueStore.read(await keyValueStore.keys());
  const secrets = await Promise.all(credentials.map((key) => credentialStore.read(key)));
  return async () => {
    const present = readFiles();
    for (const path of present.keys()) if (!kept.has(path)) fs.rmSync(path);
    for (const [path, text] of kept) {
      if (present.get(path) === text) continue;
      fs.mkdirSync(parentOf(path), { recursive: true });
      fs.writeFileSync(path, text);
    }
    await keyValueStore.remove(await keyValueStore.keys());
    for (const [key, text] of Object.entries(entries)) await keyValueStore.write(key, text ?? '');
    for (const [index, key] of credentials.entries()) {
      const text = secrets[index];
      if (text === (await credentialStore.read(key).catch(() => undefined))) continue;
      await (text ? credentialStore.write(key, text) : credentialStore.remove(key));
    }
  };
}
