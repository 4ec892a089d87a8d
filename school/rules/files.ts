import { randomUUID } from 'node:crypto';

import type { Context } from 'hono';

import { Refusal } from '../http';
import type { State } from '../state/state';

/** Keeps the file of a multipart body, and gives the address where anyone can read it. */
export const keepUpload = async (c: Context, state: State, field: string): Promise<string> => {
  const form = await c.req.formData().catch(() => null);
  const file = form?.get(field);
  if (!file || typeof file === 'string') throw new Refusal(400, { error: 'bad_field', field });
  const ending = /\.\w+$/.exec(file.name)?.[0] ?? '';
  const name = `${randomUUID()}${ending}`;
  const data = Buffer.from(await file.arrayBuffer()).toString('base64');
  state.files[name] = { type: file.type || 'application/octet-stream', data };
  return `school://cdn/files/${name}`;
};
