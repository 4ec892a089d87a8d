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

export const { read, write, remove, change } = createCredentialStore({
  readKey: (name) => getItemAsync(name, options),
  writeKey: (name, key) => setItemAsync(name, key, options),
  removeKey: (name) => deleteItemAsync(name, options),
  makeKey: async () => (await AESEncryptionKey.generate()).encoded('base64'),
  // As bytes: the package takes a text for base64.
  encrypt: async (text, key) =>
    (await aesEncryptAsync(new TextEncoder().encode(text), await importKey(key))).combined('base64'),
  decrypt: async (secret, key) =>
    new TextDecoder().decode(await aesDecryptAsync(AESSealedData.fromCombined(secret), await importKey(key))),
});
