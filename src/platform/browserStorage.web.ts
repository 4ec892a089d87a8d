import { openDatabaseAsync } from 'expo-sqlite';
import type { StorageState } from './browserStorage';

/** Waits until the service worker answers the addresses of stored files. */
async function serveFiles(): Promise<void> {
  const workers = navigator.serviceWorker;
  const registered = workers.register('/deviceFiles.js');
  if (workers.controller) return;
  const controlled = new Promise((resolve) => workers.addEventListener('controllerchange', resolve, { once: true }));
  await registered;
  // After a reload past the cache (Shift) it leaves the page alone until it is asked.
  (await workers.ready).active?.postMessage('claim');
  await controlled;
}

/** Only one page at a time can open the databases. However it ends, the browser takes the lock back. */
const holdDevice = (): Promise<boolean> =>
  new Promise((resolve) => {
    const held = new Promise<never>(() => {});
    const hold = () => {
      resolve(true);
      return held;
    };
    // The page before a reload may take a moment to end.
    navigator.locks.request('device', { signal: AbortSignal.timeout(1000) }, hold).catch(() => resolve(false));
  });

/** Before the app loads: from then on stored pictures have addresses, and the database answers synchronous calls. */
export async function prepareStorage(): Promise<StorageState> {
  if (!crossOriginIsolated) {
    throw new Error(
      'The page must come with COOP "same-origin" and COEP "credentialless", from localhost or over HTTPS',
    );
  }
  const [held] = await Promise.all([holdDevice(), serveFiles()]);
  if (!held) return 'inUse';
  // With it, the database package waits some 65 ms for an answer, without it 8 s.
  Reflect.set(Atomics, 'pause', undefined);
  // A synchronous first call would keep the package's worker from starting.
  await openDatabaseAsync(':memory:');
  return 'ready';
}
