import type { Deferred, GetState } from '../deferredActions';

interface Keeper {
  save(): Promise<unknown>;
  hasUnread(): Promise<boolean>;
}

const keepers = new WeakMap<GetState, Keeper>();

/** Notes that this `keeper` saves the store of this `getState`. */
export const keepWith = (getState: GetState, keeper: Keeper) => keepers.set(getState, keeper);

/** Resolves once the device holds what is in the state now, or can't take it. */
export const saveNow: Deferred<Promise<void>> = async (_, getState) => {
  await keepers.get(getState)?.save();
};

/** Whether something that people made is on the device and not in the state, since a start could not read it. */
export const hasUnread: Deferred<Promise<boolean>> = async (_, getState) =>
  (await keepers.get(getState)?.hasUnread()) ?? false;
