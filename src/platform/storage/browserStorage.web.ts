import { once } from 'es-toolkit';
import { openDatabaseAsync } from 'expo-sqlite';
import { completeDatabaseAnswers } from '@/platform/database/completeDatabaseAnswers.web';

/** Only one page at a time can open the databases. However it ends, the browser takes the lock back. */
export async function holdDevice(): Promise<boolean> {
  if (!crossOriginIsolated) {
    throw new Error(
      'The page must come with COOP "same-origin" and COEP "credentialless", from localhost or over HTTPS',
    );
  }
  return new Promise((resolve) => {
    const held = new Promise<never>(() => {});
    const hold = () => {
      resolve(true);
      return held;
    };
    // The page before a reload may take a moment to end.
    navigator.locks.request('device', { signal: AbortSignal.timeout(1000) }, hold).catch(() => resolve(false));
  });
}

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

async function startDatabase(): Promise<void> {
  completeDatabaseAnswers();
  // With it, the database package waits some 65 ms for an answer, without it 8 s.
  Reflect.set(Atomics, 'pause', undefined);
  // A synchronous first call would keep the package's worker from starting.
  await openDatabaseAsync(':memory:');
}

/**
 * For a page that holds the device. Once it has ended, stored pictures have addresses and the database answers
 * synchronous calls: whatever opens one waits for this.
 */
export const prepareStorage = once(async (): Promise<void> => {
  await Promise.all([serveFiles(), startDatabase()]);
});
