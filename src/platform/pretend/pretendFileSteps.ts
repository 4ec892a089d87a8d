import type { FileSteps } from '@/platform/files/createFiles';
import { Platform } from '@/platform/Platform';
import * as run from './pretendRun';

/** Lets the pretend device end the app's run at any step that writes, or make that step fail. */
export const pretendFileSteps = (real: FileSteps): FileSteps => ({
  readText: (path) => run.look(() => real.readText(path)),
  list: (folder) => run.look(() => real.list(folder)),
  look: (path) => run.look(() => real.look(path)),
  makeFolder: (path) => run.write(`make folder ${path}`, () => real.makeFolder(path)),
  write: (path, text) =>
    run.write(
      `write ${path}`,
      () => real.write(path, text),
      // iOS writes in one step, so it never leaves half a text.
      async () => (Platform.OS === 'ios' ? undefined : real.write(path, text.slice(0, text.length / 2))),
    ),
  move: (from, to) => run.write(`move ${from} to ${to}`, () => real.move(from, to)),
  copy: (from, to) =>
    run.write(
      `copy ${from} to ${to}`,
      () => real.copy(from, to),
      async () => ((await real.look(from))?.isFolder ? real.makeFolder(to) : real.write(to, '')),
    ),
  remove: (path) =>
    run.write(
      `remove ${path}`,
      () => real.remove(path),
      async () => {
        if (!(await real.look(path))?.isFolder) return;
        const names = await real.list(path);
        for (const name of names.slice(0, names.length / 2)) await real.remove(`${path}/${name}`);
      },
    ),
});
