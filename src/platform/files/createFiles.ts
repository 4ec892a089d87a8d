import { parentOf } from './paths';

export type FileSteps = {
  /** Fails when nothing is there, and so does `list`. */
  readText(path: string): Promise<string>;
  list(folder: string): Promise<string[]>;
  /** Gives null when nothing is there. */
  look(path: string): Promise<{ isFolder: boolean; size: number } | null>;
  /** Makes its parents, too. The folder may exist already. */
  makeFolder(path: string): Promise<void>;
  write(path: string, text: string): Promise<void>;
  /** Replaces a file: in one step, except on iOS. */
  move(from: string, to: string): Promise<void>;
  copy(from: string, to: string): Promise<void>;
  /** Fine when nothing is there. */
  remove(path: string): Promise<void>;
};

/**
 * Adds the operations that take several steps, the same on every device. `drafts` is the folder for texts that are
 * being written; null where `write` never leaves half a text behind.
 */
export function createFiles(steps: FileSteps, drafts: string | null) {
  let lastDraft = 0;
  // A run that was killed may have left drafts.
  const cleared = drafts && steps.remove(drafts).catch(() => {});

  const read = async <T>(path: string, step: (path: string) => Promise<T>, nothing: T): Promise<T> => {
    try {
      return await step(path);
    } catch (error) {
      if (await steps.look(path)) throw error;
      return nothing;
    }
  };
  const makeRoom = async (from: string, to: string) => {
    const [source, target] = await Promise.all([steps.look(from), steps.look(to)]);
    // Checked first: on iOS, a move without a source fails only after it has deleted the target.
    if (!source) throw new Error(`There is no such file in ${parentOf(from)}`);
    if (target && (target.isFolder || source.isFolder)) await steps.remove(to);
    else if (!target) await steps.makeFolder(parentOf(to));
  };

  return {
    readText: (path: string) => read<string | null>(path, steps.readText, null),
    list: (folder: string) => read(folder, steps.list, []),
    look: steps.look,
    makeFolder: steps.makeFolder,
    remove: steps.remove,

    async writeText(path: string, text: string): Promise<void> {
      await steps.makeFolder(parentOf(path));
      if (!drafts) return steps.write(path, text);
      await cleared;
      await steps.makeFolder(drafts);
      lastDraft += 1;
      const draft = `${drafts}/${lastDraft}`;
      try {
        await steps.write(draft, text);
        await steps.move(draft, path);
      } catch (error) {
        await steps.remove(draft).catch(() => {});
        throw error;
      }
    },
    async move(from: string, to: string): Promise<void> {
      await makeRoom(from, to);
      await steps.move(from, to);
    },
    async copy(from: string, to: string): Promise<void> {
      await makeRoom(from, to);
      await steps.copy(from, to);
    },
  };
}
