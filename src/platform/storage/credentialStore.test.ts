import * as files from '@/platform/files/files';
import { device } from '@/platform/pretend/pretend';
import { mockCall } from '@/platform/testing/mockCall';
import { createCredentialStore } from './createCredentialStore';
import * as store from './credentialStore';
import * as phoneStore from './credentialStore.ts';

const mockKeys = new Map<string, string>();
jest.mock('expo-secure-store', () => ({
  getItemAsync: async (name: string) => mockKeys.get(name) ?? null,
  setItemAsync: async (name: string, key: string) => void mockKeys.set(name, key),
  deleteItemAsync: async (name: string) => void mockKeys.delete(name),
}));

/** As on an old Android: an encrypted text is taken as bytes only, and the decrypted one has 16 zeros at its end. */
jest.mock('expo-crypto', () => ({
  AESEncryptionKey: {
    async generate() {
      const key = { encoded: (): Promise<string> => mockCall('a2V5', key) };
      return key;
    },
    import: async (key: string) => ({ key }),
  },
  AESSealedData: {
    fromCombined(bytes: unknown) {
      if (!(bytes instanceof Uint8Array)) throw new Error(`Cannot convert '${bytes}' to a Kotlin type`);
      return { bytes };
    },
  },
  aesEncryptAsync(bytes: Uint8Array, key: object) {
    const text = Buffer.from([...bytes.map((byte) => byte ^ 1), ...Array(16).fill(7)]).toString('base64');
    const sealed = { combined: (): Promise<string> => mockCall(text, sealed) };
    return mockCall(sealed, key);
  },
  aesDecryptAsync(sealed: { bytes: Uint8Array }, key: object) {
    const text = sealed.bytes.map((byte, index) => (index < sealed.bytes.length - 16 ? byte ^ 1 : 0));
    return mockCall(text, sealed, key);
  },
}));

const folder = `${files.folders.documents}/credentials`;

afterEach(async () => {
  await device.restart();
  await files.remove(folder);
});

test('a long text comes back in full, lies nowhere in the clear, and is gone after its removal', async () => {
  const text = `Conceição ${'x'.repeat(5000)}`;
  expect(await store.read('user')).toBeNull();
  await store.write('user', text);
  expect(await store.read('user')).toBe(text);
  for (const name of await files.list(folder))
    expect(await files.readText(`${folder}/${name}`)).not.toContain('x'.repeat(20));
  await store.remove('user');
  expect(await store.read('user')).toBeNull();
  expect(await files.list(folder)).toEqual([]);
});

test('a phone gives back the very text that it sealed', async () => {
  const text = JSON.stringify({ name: 'Conceição 🎒' });
  await phoneStore.write('user', text);
  expect(await phoneStore.read('user')).toBe(text);
});

test('calls are answered in their order, and a change is one step that its throw undoes', async () => {
  const add = (letter: string) => store.change('user', (old) => `${old ?? ''}${letter}`);
  const failed = store.change('user', () => {
    throw new Error('no');
  });
  await Promise.all([expect(failed).rejects.toThrow('no'), add('a'), add('b'), store.write('other', ''), add('c')]);
  expect(await store.read('user')).toBe('abc');
});

test('a stored text that nobody can read rejects, and can be written anew', async () => {
  await store.write('user', 'text');
  const [name] = await files.list(folder);
  await files.writeText(`${folder}/${name}`, 'half');
  await expect(store.read('user')).rejects.toThrow();
  await expect(store.change('user', () => 'new')).rejects.toThrow();
  await store.write('user', 'new');
  expect(await store.read('user')).toBe('new');
});

test.each([
  ['the first write', null, () => store.write('user', 'new'), 'new'],
  ['a second write', 'old', () => store.write('user', 'new'), 'new'],
  ['a removal', 'old', () => store.remove('user'), null],
])('wherever %s is cut, the text is the old or the new one', async (_, before, work, after) => {
  const seen = new Set<string | null>();
  for (const how of ['before', 'half', 'after', 'refuse'] as const) {
    for (let at = 0; at < 8; at += 1) {
      await store.remove('user');
      if (before) await store.write('user', before);
      let steps = 0;
      const cut = device.cut(() => (steps++ === at ? how : undefined));
      await Promise.race([cut, work().catch(() => {})]);
      await device.restart();
      seen.add(await store.read('user'));
    }
  }
  expect(seen).toEqual(new Set([before, after]));
});

it('a script that is busy for seconds still hears the answer', async () => {
  const after = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));
  const store = createCredentialStore({
    readKey: async () => 'key',
    writeKey: async () => undefined,
    removeKey: async () => undefined,
    makeKey: async () => 'key',
    encrypt: async (text) => text,
    // A device answers in later turns of the event loop.
    decrypt: (secret) => after(1).then(() => after(1).then(() => secret)),
  });
  await store.write('busy', 'text');
  const reading = store.read('busy');
  await after(0);
  const start = Date.now();
  while (Date.now() - start < 4100);
  expect(await reading).toBe('text');
});

it('a protected store that never answers fails its call, and holds up no later one', async () => {
  const never = () => new Promise<never>(() => {});
  let isSilent = true;
  const store = createCredentialStore({
    readKey: async () => (isSilent ? never() : 'key'),
    writeKey: async () => undefined,
    removeKey: async () => undefined,
    makeKey: async () => 'key',
    encrypt: async (text) => text,
    decrypt: async (secret) => secret,
  });
  await expect(store.write('silent', 'text')).rejects.toThrow('does not answer');
  isSilent = false;
  await store.write('silent', 'text');
  expect(await store.read('silent')).toBe('text');
});
