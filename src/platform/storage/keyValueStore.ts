import storage from '@react-native-async-storage/async-storage';

export const read = async (keys: string[]): Promise<Record<string, string | null>> =>
  Object.fromEntries(await storage.multiGet(keys));

export const write = (key: string, text: string): Promise<void> => storage.setItem(key, text);

/** Makes the entry, or adds to its JSON object. */
export const merge = (key: string, fields: Record<string, unknown>): Promise<void> =>
  storage.mergeItem(key, JSON.stringify(fields));

export const remove = (keys: string[]): Promise<void> => storage.multiRemove(keys);

export const keys = async (): Promise<string[]> => [...(await storage.getAllKeys())];
