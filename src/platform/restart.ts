import { reloadAppAsync } from 'expo';

/** Starts the app anew, its native parts too: a camera that hangs opens again. What is only in memory is lost. */
export const restart = (): Promise<void> => reloadAppAsync();
