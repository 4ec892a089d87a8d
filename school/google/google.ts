import { createHash, randomUUID } from 'node:crypto';
import { type Context, Hono } from 'hono';

import { reply } from '../http';
import { driveFiles, findFiles, notToBeShared } from './driveFiles';
import { consentPage, returnPage } from './pages';

const redirectUri = 'tavrin://google-auth';
const tokens = { access: 'google-access-token', refresh: 'google-refresh-token' };

const refuse = (c: Context, status: 400 | 401 | 403 | 404, reason: string) =>
  c.json({ error: { code: status, message: reason, errors: [{ reason }] } }, status);

const sha256 = (text: string) => createHash('sha256').update(text).digest('base64url');

/** Stands in for Google: its consent page, tokens and one person's Drive. */
export const google = () => {
  const app = new Hono();
  /** By code, the `code_challenge` of the request that it answers. */
  const challenges = new Map<string, string>();

  app.get('/o/oauth2/v2/auth', (c) => {
    const { state = '', code_challenge, redirect_uri, response_type } = c.req.query();
    if (redirect_uri !== redirectUri || response_type !== 'code' || !code_challenge) {
      return refuse(c, 400, 'invalid_request');
    }
    const code = `4/${randomUUID()}`;
    challenges.set(code, code_challenge);
    const answer = (result: Record<string, string>) => `../../../return?${new URLSearchParams({ state, ...result })}`;
    return c.html(consentPage(answer({ code }), answer({ error: 'access_denied' })));
  });

  app.get('/return', (c) => c.html(returnPage(`${redirectUri}${new URL(c.req.url).search}`)));

  app.post('/oauth2/v4/token', async (c) => {
    const sent = new URLSearchParams(await c.req.text());
    const code = sent.get('code') ?? '';
    const mayHaveToken =
      sent.get('grant_type') === 'refresh_token'
        ? sent.get('refresh_token') === tokens.refresh
        : challenges.get(code) === sha256(sent.get('code_verifier') ?? '');
    challenges.delete(code);
    if (!mayHaveToken) return c.json({ error: 'invalid_grant' }, 400);
    return c.json({ access_token: tokens.access, expires_in: 3600, ...(code && { refresh_token: tokens.refresh }) });
  });

  app.use('/drive/*', async (c, next) => {
    if (c.req.header('Authorization') !== `Bearer ${tokens.access}`) return refuse(c, 401, 'authError');
    await next();
  });

  app.get('/drive/v3/files/', (c) => {
    const { q = '', pageSize = '100', pageToken = '0' } = c.req.query();
    const found = findFiles(q);
    if (!found) return refuse(c, 400, 'invalid');
    const end = Number(pageToken) + Number(pageSize);
    return reply(c, {
      files: found.slice(Number(pageToken), end),
      ...(end < found.length && { nextPageToken: String(end) }),
    });
  });

  app.post('/drive/v3/files/:id/permissions', (c) => {
    const id = c.req.param('id');
    if (id === notToBeShared) return refuse(c, 403, 'insufficientFilePermissions');
    return driveFiles.some((file) => file.id === id) ? c.json({ id: 'anyoneWithLink' }) : refuse(c, 404, 'notFound');
  });

  return app;
};
