import { delay, once } from 'es-toolkit';
import { openDatabaseAsync } from 'expo-sqlite';

/** Only one page at a time can open the databases. The browser frees the lock when the page ends, even by a crash. */
export async function holdDevice(): Promise<boolean> {
  if (!crossOriginIsolated) {
    throw new Error(
      'The page must come with COOP "same-origin" and COEP "credentialless", from localhost or over HTTPS',
    );
  }
  // The page before a reload may take a moment to end.
  for (let attempts = 20; attempts > 0; attempts -= 1) {
    if (await takeLock()) return true;
    await delay(100);
  }
  return false;
}

/** Asks if the lock is free, instead of waiting with a time limit: on a slow device, even a free one takes seconds. */
const takeLock = () =>
  new Promise<boolean>((resolve, reject) => {
    const hold = (lock: Lock | null) => {
      resolve(lock !== null);
      return lock && new Promise<never>(() => {});
    };
    navigator.locks.request('device', { ifAvailable: true }, hold).catch(reject);
  });

/** Waits until the service worker answers the addresses of stored files. */
async function serveFiles(): Promise<void> {
  const workers = navigator.serviceWorker;
  const registered = workers.register('/deviceFiles.js');
  if (workers.controller) return;
  const controlled = new Promise((resolve) => workers.addEventListener('controllerchange', resolve, { once: true }));
  await registered;
  // After a reload past the cache (Shift) the worker leaves the page alone until it is asked.
  (await workers.ready).active?.postMessage('claim');
  await controlled;
}

async function startDatabase(): Promise<void> {
  // Synchronous calls fail until the package's worker has loaded.
  await openDatabaseAsync(':memory:');
}

/**
 * For a page that holds the device. Once this has resolved, stored pictures have addresses and the database answers
 * synchronous calls: whatever opens a database waits for this.
 */
export const prepareStorage = once(async (): Promise<void> => {
  await Promise.all([serveFiles(), startDatabase()]);
});
