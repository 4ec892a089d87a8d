import { createHash, randomBytes, randomUUID } from 'node:crypto';

export const uuid = (): string => randomUUID();

export const token = (): string => randomBytes(32).toString('base64url');

export const sha256 = async (text: string): Promise<string> => createHash('sha256').update(text).digest('base64url');
