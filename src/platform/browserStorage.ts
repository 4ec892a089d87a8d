/** "inUse": another tab of the browser holds this device. */
export type StorageState = 'ready' | 'inUse';

/** Phones have nothing to prepare. */
export const prepareStorage = async (): Promise<StorageState> => 'ready';
