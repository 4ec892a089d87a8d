import { folders, readText, remove, writeText } from '@/platform/files/files';

/** A key for each credential, protected by the system, and the cipher that uses it. */
export type Vault = {
  readKey(name: string): Promise<string | null>;
  writeKey(name: string, key: string): Promise<void>;
  removeKey(name: string): Promise<void>;
  makeKey(): Promise<string>;
  encrypt(text: string, key: string): Promise<string>;
  decrypt(secret: string, key: string): Promise<string>;
};

/** A protected store that never answers must not hold up the next call, such as the next sign-in. */
const longestMs = 4000;
const parts = 8;

const withLimit = <T>(work: Promise<T>) =>
  new Promise<T>((resolve, reject) => {
    let timer: ReturnType<typeof setTimeout>;
    // In short timers: while a slow phone is busy for seconds, one long timer would run out before the answer is heard.
    const wait = (left: number) => {
      if (left === 0) return reject(new Error('The protected store does not answer'));
      timer = setTimeout(() => wait(left - 1), longestMs / parts);
    };
    wait(parts);
    work.then(resolve, reject).finally(() => clearTimeout(timer));
  });

/** The protected store has room for some 2 KB only. So it holds just a key, and the encrypted text lies in a file. */
export function createCredentialStore(vault: Vault) {
  let last: Promise<unknown> = Promise.resolve();
  const queued = <T>(work: () => Promise<T>): Promise<T> => {
    const start = () => withLimit(work());
    const result = last.then(start, start);
    last = result;
    return result;
  };
  const fileOf = (name: string) => `${folders.documents}/credentials/${name}.secret`;

  async function get(name: string): Promise<string | null> {
    // Only the file shows whether there is a credential: on iOS, the key of a removed app is still there.
    const secret = await readText(fileOf(name));
    if (secret === null) return null;
    const key = await vault.readKey(name);
    if (!key) throw new Error(`The credential "${name}" has lost its key`);
    return vault.decrypt(secret, key);
  }

  async function set(name: string, text: string): Promise<void> {
    // The old key is used again. If the app dies before the file is written, a new key could not open the old text.
    let key = await vault.readKey(name).catch(() => null);
    if (!key) {
      key = await vault.makeKey();
      await vault.writeKey(name, key);
    }
    await writeText(fileOf(name), await vault.encrypt(text, key));
  }

  return {
    read: (name: string) => queued(() => get(name)),
    write: (name: string, text: string) => queued(() => set(name, text)),
    change: (name: string, to: (old: string | null) => string) => queued(async () => set(name, to(await get(name)))),
    remove: (name: string) =>
      queued(async () => {
        await remove(fileOf(name));
        await vault.removeKey(name);
      }),
  };
}
