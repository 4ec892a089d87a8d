import { CryptoDigestAlgorithm, CryptoEncoding, digestStringAsync, getRandomBytes, randomUUID } from 'expo-crypto';

const urlSafe = (base64: string) => base64.replaceAll('+', '-').replaceAll('/', '_').replaceAll('=', '');

export const uuid = (): string => randomUUID();

/** 32 random bytes, in URL-safe base64. */
export const token = (): string => urlSafe(btoa(String.fromCharCode(...getRandomBytes(32))));

/** In URL-safe base64. */
export const sha256 = async (text: string): Promise<string> =>
  urlSafe(await digestStringAsync(CryptoDigestAlgorithm.SHA256, text, { encoding: CryptoEncoding.BASE64 }));
