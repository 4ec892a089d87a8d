import * as keyValueStore from '@/platform/storage/keyValueStore';

/** The entries that earlier versions kept in the key-value store. */
export class AsyncStorageBackend {
  private readonly prefix: string;

  constructor({ prefix = 'vn' } = {}) {
    this.prefix = `${prefix}.`;
  }

  prefixedKey(key: string): string {
    return this.prefix + key;
  }

  async getAllKeys(): Promise<string[]> {
    const keys = await keyValueStore.keys();
    return keys.filter((key) => key.startsWith(this.prefix)).map((key) => key.slice(this.prefix.length));
  }

  async getItem(key: string): Promise<string | null> {
    const name = this.prefixedKey(key);
    return (await keyValueStore.read([name]))[name] ?? null;
  }

  setItem(key: string, text: string): Promise<void> {
    return keyValueStore.write(this.prefixedKey(key), text);
  }

  removeItem(key: string): Promise<void> {
    return this.multiRemove([key]);
  }

  async multiRemove(keys: readonly string[] = []): Promise<void> {
    if (keys.length > 0) await keyValueStore.remove(keys.map((key) => this.prefixedKey(key)));
  }
}
