import { isEmptyObject, isEqual, omit } from 'es-toolkit';
import { captureException } from '@/common/reports/captureException';
import { type BeforeSaveChange, PathEntry } from './PathEntry';
import type { PersistedPath } from './persistedPaths';
import type { Storage } from './storages';

/**
 * Keeps one path on the device: one step at a time, always the latest value, and again until it has worked. At its
 * initial value a path has no entry, so that a clean-up needs no space.
 */
export class PathSaver {
  private readonly names: string[];
  private readonly initial: unknown;
  readonly entry: PathEntry;
  /** What was read back, then what was taken last. */
  latest: unknown;
  /** The value that the entry on the device stands for; `undefined` when it stands for none. */
  saved: unknown;
  /** What has to happen to the entry on the device before there may be another. */
  private owed: 'removal' | 'setting aside' | null = null;
  private isQueued = false;
  private lastStep: Promise<boolean> = Promise.resolve(true);
  private hasFailed = false;

  constructor(
    readonly path: PersistedPath,
    initialState: object,
    storage: Storage,
    beforeSaveChange: BeforeSaveChange,
  ) {
    this.entry = new PathEntry(path, storage, beforeSaveChange);
    this.names = path.path.split('.');
    this.initial = this.valueIn(initialState);
    this.latest = this.initial;
  }

  private valueIn(state: object): unknown {
    return this.names.reduce<unknown>((value, name) => (value as Record<string, unknown>)[name], state);
  }

  /** Never rejects: what is unreadable costs this path alone. */
  async readBack(): Promise<void> {
    try {
      const { value, isOlder } = await this.entry.read(this.initial);
      if (value === undefined || isEqual(value, this.initial)) {
        this.owed = 'removal';
        return;
      }
      this.latest = value;
      // What an earlier version wrote is saved anew in today's form and place.
      if (!isOlder) this.saved = value;
    } catch (error) {
      this.owed = 'setting aside';
      this.report(error, 'Unable to read a path of the saved state');
    }
  }

  /** Into a state that is still being put together. */
  putInto(state: object): void {
    const [slice = '', field] = this.names;
    const slices = state as Record<string, unknown>;
    slices[slice] = field ? { ...(slices[slice] as object), [field]: this.latest } : this.latest;
  }

  /** Gives when the value in this state is to be saved; null when it is the same as before. */
  take(state: object): 'now' | 'soon' | null {
    const value = this.valueIn(state);
    if (value === this.latest) return null;
    this.latest = value;
    if (!isEqual(value, this.initial)) return 'soon';
    this.owed = 'removal';
    return 'now';
  }

  /** Whether the device still holds what a clean-up has taken out of the state. */
  get isOutdated(): boolean {
    return this.owed === 'removal';
  }

  /** Whether the device holds something that the start could not read. */
  get isUnread(): boolean {
    return this.owed === 'setting aside' || this.entry.hasUnreadChanges;
  }

  /** Gives whether all is saved that can be. */
  save(): Promise<boolean> {
    if (!this.isQueued) {
      this.isQueued = true;
      this.lastStep = this.lastStep.then(() => {
        this.isQueued = false;
        return this.attempt(async () => {
          await this.settleOwed();
          await this.write(this.latest);
        });
      });
    }
    return this.lastStep;
  }

  /** Of a record: adds what is new, and leaves what has gone out of it on the device. */
  saveAdded(): Promise<boolean> {
    this.lastStep = this.lastStep.then(() =>
      this.attempt(async () => {
        const latest = this.latest as object;
        if (latest === this.saved || isEqual(latest, this.initial)) return;
        if (this.owed === 'setting aside') await this.settleOwed();
        const gone = omit({ ...(this.saved as object) }, Object.keys(latest) as never[]);
        // Before it is written: a clean-up may come meanwhile.
        this.owed = null;
        await this.write(isEmptyObject(gone) ? latest : { ...gone, ...latest });
      }),
    );
    return this.lastStep;
  }

  /** Takes the entry off the device. The next save writes it anew. */
  clear(): Promise<boolean> {
    this.lastStep = this.lastStep.then(() =>
      this.attempt(async () => {
        this.owed ??= 'removal';
        await this.settleOwed();
      }),
    );
    return this.lastStep;
  }

  private async attempt(step: () => Promise<void>): Promise<boolean> {
    try {
      await step();
      this.hasFailed = false;
      return true;
    } catch (error) {
      if (!this.hasFailed) this.report(error, 'Unable to save a path of the state');
      this.hasFailed = true;
      return false;
    }
  }

  private async settleOwed(): Promise<void> {
    const { owed } = this;
    if (!owed) return;
    await (owed === 'removal' ? this.entry.remove() : this.entry.setAside());
    // A clean-up may have come meanwhile: it does not find the entry any more either.
    this.owed = null;
    this.saved = undefined;
  }

  private async write(value: unknown): Promise<void> {
    if (value === this.saved || isEqual(value, this.initial) || this.path.shouldSaveChange?.(value) === false) return;
    await this.entry.write(value);
    this.saved = value;
  }

  private report(error: unknown, context: string): void {
    const { path } = this.path;
    captureException(error, { level: 'error', tags: { location: 'store/persistence', path }, extra: { context } });
  }
}
