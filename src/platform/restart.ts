import { reloadAppAsync } from 'expo';

/** Begins the app anew, with all that it has of the device. What only this run knows is lost. */
export const restart = (): Promise<void> => reloadAppAsync();
