import { createCipheriv, createDecipheriv, randomBytes } from 'node:crypto';
import * as run from '@/platform/pretend/pretendRun';
import { createCredentialStore, type Vault } from './createCredentialStore';

const keys = new Map<string, string>();

const vault: Vault = {
  readKey: (name) => run.look(async () => keys.get(name) ?? null),
  writeKey: (name, key) => run.write(`write key ${name}`, async () => void keys.set(name, key)),
  removeKey: (name) => run.write(`remove key ${name}`, async () => void keys.delete(name)),
  makeKey: async () => randomBytes(32).toString('base64'),
  async encrypt(text, key) {
    const start = randomBytes(12);
    const cipher = createCipheriv('aes-256-gcm', Buffer.from(key, 'base64'), start);
    const body = Buffer.concat([cipher.update(text, 'utf8'), cipher.final()]);
    return [start, cipher.getAuthTag(), body].map((part) => part.toString('base64')).join(' ');
  },
  async decrypt(secret, key) {
    const [start, tag, body] = secret.split(' ').map((part) => Buffer.from(part, 'base64'));
    if (!start || !tag || !body) throw new Error('The secret is damaged');
    const cipher = createDecipheriv('aes-256-gcm', Buffer.from(key, 'base64'), start).setAuthTag(tag);
    return cipher.update(body, undefined, 'utf8') + cipher.final('utf8');
  },
};

export let { read, write, remove, change } = createCredentialStore(vault);
run.restarted.add(() => {
  ({ read, write, remove, change } = createCredentialStore(vault));
});
