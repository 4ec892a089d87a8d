import { AESEncryptionKey, AESSealedData, aesDecryptAsync, aesEncryptAsync } from 'expo-crypto';
import {
  AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY,
  deleteItemAsync,
  getItemAsync,
  type SecureStoreOptions,
  setItemAsync,
} from 'expo-secure-store';
import { createCredentialStore } from './createCredentialStore';

const options: SecureStoreOptions = { keychainAccessible: AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY };

const inUse = new Set<object>();

/** Android drops a key or a sealed text once the script no longer refers to it, even if a call has yet to read it. */
async function hold<Result>(call: Promise<Result>, ...things: object[]): Promise<Result> {
  inUse.add(things);
  try {
    return await call;
  } finally {
    inUse.delete(things);
  }
}

const importKey = (key: string) => AESEncryptionKey.import(key, 'base64');

const bytesOf = (base64: string) => Uint8Array.from(atob(base64), (letter) => letter.charCodeAt(0));

export const { read, write, remove, change } = createCredentialStore({
  readKey: (name) => getItemAsync(name, options),
  writeKey: (name, key) => setItemAsync(name, key, options),
  removeKey: (name) => deleteItemAsync(name, options),
  async makeKey() {
    const key = await AESEncryptionKey.generate();
    return hold(key.encoded('base64'), key);
  },
  async encrypt(text, key) {
    const imported = await importKey(key);
    // The text is given as bytes: `aesEncryptAsync` would read a string as base64.
    const sealed = await hold(aesEncryptAsync(new TextEncoder().encode(text), imported), imported);
    return hold(sealed.combined('base64'), sealed);
  },
  async decrypt(secret, key) {
    const imported = await importKey(key);
    // Android takes a sealed text as bytes only.
    const sealed = AESSealedData.fromCombined(bytesOf(secret));
    const bytes = await hold(aesDecryptAsync(sealed, imported), sealed, imported);
    // Up to Android 9, zeros follow the decrypted text.
    return new TextDecoder().decode(bytes).replace(/\0+$/, '');
  },
});
