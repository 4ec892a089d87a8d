import { NetworkRequestTimeoutError } from './NetworkRequestTimeoutError';
import { RequestError } from './RequestError';
import { services } from './settings';

const id = '5a2575640f561e000c9b8939';

function refuse(url: string, options: object = {}) {
  return new RequestError(`POST ${url} returned HTTP 403`, 403, { url, method: 'POST', ...options });
}

test('reports of one endpoint share a group and a short text', () => {
  const uuid = '0B43BF00-1111-2222-3333-0123456789ab';
  const error = refuse(`${services.platformUrl}/syllabi/${id}/years/2024/${uuid}/${id.toUpperCase()}?x=1`);
  const pattern = `/syllabi/:oid/years/:id/:uuid/${id.toUpperCase()}`;
  expect(error.shortMessage()).toBe(`403 on POST <platform>${pattern}`);
  expect(error.sentryFingerprint()).toEqual(['RequestError', 'POST', '403', services.platformUrl + pattern]);
});

test('neither the error nor its report gives away secrets, people or the reply', () => {
  const error = refuse(`${services.vantelIdApiUrl}/public/users/by-email/ana%40escola.br?_token=t0ken`, {
    headers: {
      authorization: 'Bearer t0ken',
      'X-Google-Drive-Access-Token': 't0ken',
      Accept: '*/*',
      'X-Orvana-Session': 's',
    },
    body: JSON.stringify({ title: 'Prova', user: { refresh_token: 't0ken', code: 123 } }),
  });
  error.addResponseText('{"cpf": "t0ken"}');
  error.addResponseJson({ cpf: 't0ken' });
  expect(error.request.headers).toEqual({ Accept: '*/*', 'X-Orvana-Session': 's' });
  expect(error.sentryExtraData()).toMatchObject({
    headers: { Accept: '*/*' },
    body: '{"title":"<5 letters>","user":{"refresh_token":"<secret>","code":"<secret>"}}',
  });
  const shown = JSON.stringify([
    error.message,
    error.shortMessage(),
    error.sentryFingerprint(),
    error.sentryExtraData(),
  ]);
  expect(shown).not.toMatch(/t0ken|ana|123/);
  expect(error).toMatchObject({ responseText: '{"cpf": "t0ken"}', responseJson: { cpf: 't0ken' } });
});

test.each([
  ['/public/auth/access-tokens/multi', { username: 'ana' }],
  ['/rpc/memberships/by-token/AB12/signup', { email: 'ana@escola.br' }],
  ['/rpc/memberships/finish-signup', { full_name: 'Ana' }],
  ['/me/profile', { email: 'ana@escola.br', password: 'x' }],
])('the body sent to %s is forgotten', (path, body) => {
  const error = refuse(services.platformUrl + path, { body: JSON.stringify(body) });
  expect(error.request).not.toHaveProperty('body');
  expect(error.sentryExtraData()).not.toHaveProperty('body');
});

test('a time-out names its endpoint without ids and query', () => {
  const endpoint = `GET ${services.platformUrl}/chapters/${id}?user=ana`;
  const error = new NetworkRequestTimeoutError(`${endpoint} timed out after 5000ms`, endpoint);
  expect(error.endpoint).toBe(`GET ${services.platformUrl}/chapters/:oid`);
  expect(error.message).toBe(`GET ${services.platformUrl}/chapters/${id} timed out after 5000ms`);
});
