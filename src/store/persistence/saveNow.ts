import type { Deferred, GetState } from '../deferredActions';

const saves = new WeakMap<GetState, () => Promise<unknown>>();

/** The store with this state is saved by this. */
export const saveWith = (getState: GetState, save: () => Promise<unknown>) => saves.set(getState, save);

/** Resolves once the device holds what is in the state now, or can't take it. */
export const saveNow: Deferred<Promise<void>> = async (_, getState) => {
  await saves.get(getState)?.();
};
