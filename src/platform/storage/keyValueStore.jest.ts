import { isPlainObject } from 'es-toolkit';
import * as run from '@/platform/pretend/pretendRun';

const entries = new Map<string, string>();

export const read = (wanted: string[]): Promise<Record<string, string | null>> =>
  run.look(async () => Object.fromEntries(wanted.map((key) => [key, entries.get(key) ?? null])));

export const write = (key: string, text: string): Promise<void> =>
  run.write(`write entry ${key}`, async () => void entries.set(key, text));

export const merge = (key: string, fields: Record<string, unknown>): Promise<void> =>
  run.write(`merge entry ${key}`, async () => {
    const old: unknown = JSON.parse(entries.get(key) ?? '{}');
    if (!isPlainObject(old)) throw new Error(`The entry ${key} is no JSON object`);
    entries.set(key, JSON.stringify({ ...old, ...fields }));
  });

export const remove = (unwanted: string[]): Promise<void> =>
  run.write(`remove entries ${unwanted}`, async () => unwanted.forEach((key) => void entries.delete(key)));

export const keys = (): Promise<string[]> => run.look(async () => [...entries.keys()]);
