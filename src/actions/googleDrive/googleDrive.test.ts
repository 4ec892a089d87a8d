import { device } from '@/platform/pretend/pretend';
import { loginWithEmailAndPass } from '../login';
import { openApp } from '../testing/openApp';
import { listFiles } from './driveFiles';
import { getDriveAccessToken } from './getDriveAccessToken';
import { googleAuthSuccess } from './googleAuth';
import { finish } from './googleSignIn';
import { addReadingPermissionForAnyone } from './shareDriveFiles';

type Reply = (path: string, body: URLSearchParams) => [status: number, json: object];

/** Opens the app with a Google that answers as `reply` says. */
async function openWithGoogle(reply: Reply) {
  const app = await openApp();
  await app.dispatch(loginWithEmailAndPass('lia', 'beira-rio'));
  await app.settle();
  device.opened.length = 0;
  device.school(async (request) => {
    const { pathname } = new URL(request.url);
    if (!pathname.startsWith('/google/')) return app.school.fetch(request);
    const [status, json] = reply(pathname, new URLSearchParams(await request.text()));
    return new Response(JSON.stringify(json), { status });
  });
  const ask = (signal?: AbortSignal) => {
    const asked = app.dispatch(getDriveAccessToken(signal)).catch((error: Error) => error.message);
    return asked;
  };
  /** Google's page comes back with this result. */
  const answer = async (result: string) => {
    await app.settle();
    const page = new URL(device.opened.at(-1) ?? '').searchParams;
    await app.dispatch(finish(`${page.get('redirect_uri')}?state=${page.get('state')}&${result}`));
  };
  return { ...app, ask, answer };
}

const tokens: Reply = (_, body) => [200, { refresh_token: 'long', access_token: `short-${body.get('refresh_token')}` }];

test('with a consent no page opens', async () => {
  const { ask, dispatch } = await openWithGoogle(tokens);
  dispatch(googleAuthSuccess('kept'));
  expect(await ask()).toBe('short-kept');
  expect(device.opened).toEqual([]);
});

test('two who wait are served by one answer, and who left is not waited for', async () => {
  const { ask, answer } = await openWithGoogle(tokens);
  const closed = new AbortController();
  const waits = [ask(), ask(), ask(closed.signal)];
  closed.abort();
  await answer('code=abc');
  expect(await Promise.all(waits)).toEqual(['short-long', 'short-long', expect.stringContaining('Nobody waits')]);
  expect(device.opened).toHaveLength(3);
});

/** Comes back from Google's page to the app, and stays there for longer than Google's answer should take. */
function comeBack() {
  jest.useFakeTimers();
  device.state('background');
  device.state('active');
  jest.advanceTimersByTime(6000);
  jest.useRealTimers();
}

test('a refusal, a missing token and a closed page end the wait', async () => {
  const { ask, answer, settle, state } = await openWithGoogle(() => [200, {}]);
  for (const result of ['error=access_denied', 'code=abc']) {
    const wait = ask();
    await answer(result);
    expect(await wait).toBe('The access to Google Drive was not granted');
  }
  const wait = ask();
  await settle();
  comeBack();
  expect(await wait).toBe('The access to Google Drive was not granted');
  expect(state().googleAuth.status).toBe('FAIL');
});

test('a consent that is given over a slow line is waited for', async () => {
  const { ask, answer } = await openWithGoogle((path, body) => {
    if (body.get('code')) comeBack();
    return tokens(path, body);
  });
  const wait = ask();
  await answer('code=abc');
  expect(await wait).toBe('short-long');
});

test('a consent that was taken back is asked for again, and nobody is signed out', async () => {
  const { ask, answer, dispatch, state } = await openWithGoogle((path, body) =>
    body.get('refresh_token') === 'old' ? [400, { error: 'invalid_grant' }] : tokens(path, body),
  );
  dispatch(googleAuthSuccess('old'));
  const wait = ask();
  await answer('code=abc');
  expect(await wait).toBe('short-long');
  expect(state().authentication.loggedIn).toBe(true);
});

test('each file that cannot be shared is named', async () => {
  const reasons: Record<string, [number, object]> = {
    mine: [200, {}],
    theirs: [403, { error: { errors: [{ reason: 'insufficientFilePermissions' }] } }],
    gone: [404, {}],
  };
  await openWithGoogle((path) => reasons[path.split('/').at(-2) ?? ''] ?? [502, {}]);
  const files = ['mine', 'theirs', 'gone', 'odd'].map((fileId) => ({ fileId, fileName: `${fileId}.pdf` }));
  await expect(addReadingPermissionForAnyone('t', files)).rejects.toThrow('403');
  expect(device.alerts.map(({ message }) => message)).toEqual([
    "Você não tem permissão para compartilhar o arquivo 'theirs.pdf'.",
    "Não foi possível encontrar o arquivo 'gone.pdf'.",
    'Aconteceu algo inesperado. Tente novamente!',
  ]);
});

test.each([401, 403, 500])('a listing that Google answers with %s fails, and nobody is signed out', async (status) => {
  const { state, settle } = await openWithGoogle(() => [status, {}]);
  await expect(listFiles('t', { pageSize: '50' })).rejects.toMatchObject({ status });
  await settle();
  expect(state().authentication.loggedIn).toBe(true);
});
