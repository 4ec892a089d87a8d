import type { Storage } from '@/store/persistence/storages';

/** What one device has saved, in memory and not in files. A test sets it before it makes the store of that device. */
export const disk = { entries: new Map<string, string>() };

export const storageFactory = (name: string): Storage => {
  const { entries } = disk;
  const place = (key: string) => `${name} ${key}`;
  return {
    getAllKeys: async () =>
      [...entries.keys()].filter((key) => key.startsWith(place(''))).map((key) => key.slice(place('').length)),
    getItem: async (key) => entries.get(place(key)) ?? null,
    setItem: async (key, text) => void entries.set(place(key), text),
    removeItem: async (key) => void entries.delete(place(key)),
    prune: async () => {},
    clearAllData: async () => {},
    setAside: async () => {},
    hasAside: async () => false,
    removeAside: async () => {},
  };
};
