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

const importKey = (key: string) => AESEncryptionKey.import(key, 'base64');

const bytesOf = (base64: string) => Uint8Array.from(atob(base64), (letter) => letter.charCodeAt(0));

export const { read, write, remove, change } = createCredentialStore({
  readKey: (name) => getItemAsync(name, options),
  writeKey: (name, key) => setItemAsync(name, key, options),
  removeKey: (name) => deleteItemAsync(name, options),
  makeKey: async () => (await AESEncryptionKey.generate()).encoded('base64'),
  // As bytes: the package takes a text for base64.
  encrypt: async (text, key) =>
    (await aesEncryptAsync(new TextEncoder().encode(text), await importKey(key))).combined('base64'),
  async decrypt(secret, key) {
    // Android takes a sealed text as bytes only.
    const bytes = await aesDecryptAsync(AESSealedData.fromCombined(bytesOf(secret)), await importKey(key));
    // Up to Android 9 the room for the seal stays behind the text, as zeros.
    return new TextDecoder().decode(bytes).replace(/\0+$/, '');
  },
});
