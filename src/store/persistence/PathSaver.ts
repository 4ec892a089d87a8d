import { isEmptyObject, isEqual, omit } from 'es-toolkit';
import { captureException } from '@/common/reports/captureException';
import { type BeforeSaveChange, PathEntry } from './PathEntry';
import type { PersistedPath } from './persistedPaths';
import type { Storage } from './storages';

/**
 * Saves the latest value at one path of the state, one step at a time. An initial value is not written: its entry is
 * removed, so that a sign-out empties the device even if there is no space left.
 */
export class PathSaver {
  private readonly names: string[];
  private readonly initial: unknown;
  readonly entry: PathEntry;
  /** The value that was read back at the start, then the latest one that was taken from the state. */
  latest: unknown;
  /** The value that the entry on the device stands for; `undefined` when it stands for none. */
  saved: unknown;
  /** What has to happen to the old entry before there may be a new one. An unreadable entry is set aside. */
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

  /** Never rejects. If the entry is unreadable, only this path begins anew. */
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

  /** Puts the value into a state that is still being put together. */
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

  /** Whether the device may still hold a value that is gone from the state. */
  get isOutdated(): boolean {
    return this.owed === 'removal';
  }

  /** Whether the device holds something that the start could not read. */
  get isUnread(): boolean {
    return this.owed === 'setting aside' || this.entry.hasUnreadChanges;
  }

  /** Gives false if the value could not be saved. */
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

  /**
   * For a value that is a record. Saves what was added to it, but removes nothing from the device yet: what has left
   * the record may not have been saved anywhere else yet.
   */
  saveAdded(): Promise<boolean> {
    this.lastStep = this.lastStep.then(() =>
      this.attempt(async () => {
        const latest = this.latest as object;
        if (latest === this.saved || isEqual(latest, this.initial)) return;
        if (this.owed === 'setting aside') await this.settleOwed();
        const gone = omit({ ...(this.saved as object) }, Object.keys(latest) as never[]);
        // Cleared before the write: if the value is emptied meanwhile, `take` sets `owed` anew.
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
    // A removal that `take` has asked for meanwhile is done, too: the entry is gone.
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
