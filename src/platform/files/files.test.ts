/*
 * Runs the same expectations against two sets of file functions: the pretended one and the
 * phone's, whose Expo package is replaced by Node's file functions. Both work on real temporary
 * folders, which are emptied after each test. The last two tests look at interrupted writing: one
 * checks when a phone syncs a draft, the other cuts a write at each of its first steps.
 */
import { device } from '@/platform/pretend/pretend';
import { RNUtils } from '@/platform/RNUtils';
import * as pretended from './files';
import * as phone from './files.ts';

// Does with real files what the package does on Android.
jest.mock('expo-file-system/legacy', () => {
  // Jest lifts this mock above the imports, so the factory has to load its modules itself.
  const fs = jest.requireActual<typeof import('node:fs/promises')>('node:fs/promises');
  // The process id keeps test workers that run at the same time out of each other's folders.
  const root = `${jest.requireActual<typeof import('node:os')>('node:os').tmpdir()}/tavrin-device-${process.pid}/phone`;
  // Decodes exactly once: a "%2F" in a file's name arrives as "%252F" and must become "%2F" again,
  // not a slash.
  const at = (uri: string) => decodeURIComponent(new URL(uri).pathname);
  return {
    documentDirectory: `file://${root}/documents/`,
    cacheDirectory: `file://${root}/cache/`,
    readAsStringAsync: (uri: string) => fs.readFile(at(uri), 'utf8'),
    readDirectoryAsync: (uri: string) => fs.readdir(at(uri)),
    writeAsStringAsync: (uri: string, text: string) => fs.writeFile(at(uri), text),
    makeDirectoryAsync: (uri: string, options: { intermediates: boolean }) =>
      fs.mkdir(at(uri), { recursive: options.intermediates }),
    moveAsync: ({ from, to }: { from: string; to: string }) => fs.rename(at(from), at(to)),
    copyAsync: ({ from, to }: { from: string; to: string }) => fs.cp(at(from), at(to), { recursive: true }),
    deleteAsync: (uri: string, options: { idempotent: boolean }) =>
      fs.rm(at(uri), { recursive: true, force: options.idempotent }),
    async getInfoAsync(uri: string) {
      // Android takes what stands before a ":" for a scheme.
      if (uri.slice('file://'.length).includes(':')) throw new Error(`Location '${uri}' isn't readable.`);
      // Whatever makes `stat` fail counts as a missing file.
      return fs.stat(at(uri)).then(
        (info) => ({ exists: true, isDirectory: info.isDirectory(), size: info.size }),
        () => ({ exists: false }),
      );
    },
  };
});

// The system is set back before the restart, because the pretended files read it while they start.
afterEach(async () => {
  device.os = 'android';
  await device.restart();
  for (const files of [pretended, phone]) {
    await files.remove(files.folders.documents);
    await files.remove(files.folders.cache);
  }
});

describe.each([
  ['pretended', pretended],
  ['phone', phone],
])('%s files', (_, files) => {
  const { documents, cache } = files.folders;
  // The space, "%2F", "#", "?" and ":" would each change the path if an address carried them
  // without proper encoding.
  const state = `${documents}/state/vn.a b%2F#1?:2.json`;

  test('what is not there reads as nothing and is removed without a fault; what is unreadable rejects', async () => {
    expect(await files.readText(state)).toBeNull();
    expect(await files.look(state)).toBeNull();
    expect(await files.list(documents)).toEqual([]);
    await files.remove(state);
    // A folder in the file's place makes the path exist but not readable as text, which must
    // differ from null.
    await files.makeFolder(state);
    await expect(files.readText(state)).rejects.toBeDefined();
  });

  test('writing, moving and copying make the folder and replace the target, a folder too', async () => {
    await files.writeText(state, 'old');
    await files.writeText(state, 'novo: ação');
    // The size counts bytes, not characters: the text has 10 characters, but "ç" and "ã" take two
    // bytes each in UTF-8, which makes 12.
    expect(await files.look(state)).toEqual({ isFolder: false, size: 12 });

    await files.writeText(`${cache}/a/one`, '1');
    await files.writeText(`${cache}/b/two`, '2');
    // The target folder is replaced, not merged: "two" is gone afterwards.
    await files.move(`${cache}/a`, `${cache}/b`);
    expect(await files.list(`${cache}/b`)).toEqual(['one']);
    await files.copy(`${cache}/b`, `${cache}/deep/c`);
    await files.copy(state, `${cache}/deep/c/one`);
    expect(await files.readText(`${cache}/deep/c/one`)).toBe('novo: ação');
    expect(await files.list(cache)).toEqual(['b', 'deep']);
  });

  test('a move from nowhere fails and leaves the target', async () => {
    await files.writeText(`${cache}/folder/file`, 'kept');
    // The missing source has to be noticed before the target is removed, or the kept file would be
    // lost.
    await expect(files.move(`${cache}/missing`, `${cache}/folder`)).rejects.toThrow('There is no');
    expect(await files.readText(`${cache}/folder/file`)).toBe('kept');
  });

  test('an address stands for its path, odd names too', () => {
    expect(files.addressOf('/a b/c.jpg')).toBe('file:///a b/c.jpg');
    expect(decodeURIComponent(new URL(files.addressOf(state)).pathname)).toBe(state);
    expect(files.pathOf(files.addressOf(state))).toBe(state);
    // "%.p" is no valid escape, so decoding fails and the text is taken as it stands.
    expect(files.pathOf('file:///100%.png')).toBe('/100%.png');
  });
});

test('a phone replaces a text only once the new one outlives a battery that dies', async () => {
  const path = `${phone.folders.documents}/text`;
  await phone.writeText(path, 'old');
  // Looks at the disk in the moment of the sync: the draft already holds the new text while the
  // target still has the old one. A failed expectation rejects the sync and with it the write
  // below.
  const sync = jest.spyOn(RNUtils, 'syncFile').mockImplementation(async (draft) => {
    expect([await phone.readText(path), await phone.readText(draft)]).toEqual(['old', 'new']);
  });
  await phone.writeText(path, 'new');
  // Without this count the test would also pass if nothing were synced, as the expectations above
  // would not run.
  expect(sync).toHaveBeenCalledTimes(1);
  sync.mockRestore();
});

test.each(['android', 'ios'] as const)('on %s, a text is old or new wherever its writing is cut', async (os) => {
  device.os = os;
  const path = `${pretended.folders.documents}/state/text`;
  const seen = new Set<string | null>();
  // Four kinds of cut at six places make 24 rounds for each system.
  for (const how of ['before', 'half', 'after', 'refuse'] as const) {
    for (let at = 0; at < 6; at += 1) {
      await device.restart();
      await pretended.writeText(path, 'old text');
      let steps = 0;
      // Counts the steps from 0, so with `at` 2 the third step is cut and the others run normally.
      const cut = device.cut(() => (steps++ === at ? how : undefined));
      // Ends with the cut or with the write, whichever comes first. If the write has fewer steps
      // than `at`, it simply finishes. A refused step may reject the write, which is expected
      // here.
      await Promise.race([cut, pretended.writeText(path, 'new text').catch(() => {})]);
      await device.restart();
      seen.add(await pretended.readText(path));
      // After a restart and one more write, no draft of the interrupted one may be left.
      await pretended.writeText(`${pretended.folders.documents}/other`, '');
      expect(await pretended.list(`${pretended.folders.documents}/drafts`)).toEqual([]);
    }
  }
  // Both texts must have turned up, which shows that cuts fell on either side of the replacement.
  // A missing or half-written text would add a third entry.
  expect(seen).toEqual(new Set(['old text', 'new text']));
});
