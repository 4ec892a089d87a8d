import { device } from '@/platform/pretend/pretend';
import { sha256 } from '@/platform/random';
import * as credentialStore from '@/platform/storage/credentialStore';
import { loginWithEmailAndPass, logout } from '../login';
import { openApp } from '../testing/openApp';
import { begin, finish } from './googleSignIn';

/** Opens the app with a Google that gives a token for every code. `exchanges` holds the requests for them. */
async function openWithGoogle() {
  const app = await openApp();
  await app.dispatch(loginWithEmailAndPass('lia', 'beira-rio'));
  await app.settle();
  const exchanges: URLSearchParams[] = [];
  device.school(async (request) => {
    if (!request.url.includes('/google/')) return app.school.fetch(request);
    exchanges.push(new URLSearchParams(await request.text()));
    return new Response('{"refresh_token":"a-long-lived-one"}');
  });
  const open = async () => new URL(await app.dispatch(begin())).searchParams;
  return { ...app, exchanges, open };
}

// This test must come first: the app reads only once what an earlier run of it has left.
test('the answer to a sign-in behind which the system has ended the app is taken by the next run', async () => {
  const { dispatch, state } = await openWithGoogle();
  let address = '';
  await jest.isolateModulesAsync(async () => {
    jest.doMock('@/platform/storage/credentialStore', () => credentialStore);
    const earlierRun = await import('./googleSignIn');
    address = await dispatch(earlierRun.begin());
  });
  const asked = new URL(address).searchParams;
  await dispatch(finish(`${asked.get('redirect_uri')}?state=${asked.get('state')}&code=x`));
  expect(state().googleAuth.status).toBe('SUCCESS');
});

test('the answer to a sign-in under way is exchanged once, with the proof', async () => {
  const { dispatch, state, exchanges, open } = await openWithGoogle();
  const asked = await open();
  expect(asked.get('prompt')).toBe('select_account consent');
  expect((await open()).get('state')).toBe(asked.get('state'));
  const answer = `${asked.get('redirect_uri')}?state=${asked.get('state')}&code=4%2Fabc`;
  await dispatch(finish(answer));
  await dispatch(finish(answer));
  expect(state().googleAuth).toMatchObject({ status: 'SUCCESS', refreshToken: 'a-long-lived-one' });
  expect(exchanges).toHaveLength(1);
  expect(exchanges[0]?.get('code')).toBe('4/abc');
  expect(await sha256(exchanges[0]?.get('code_verifier') ?? '')).toBe(asked.get('code_challenge'));
});

test('an answer after ten minutes changes nothing', async () => {
  const { dispatch, state, open } = await openWithGoogle();
  const asked = await open();
  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 601_000);
  await dispatch(finish(`${asked.get('redirect_uri')}?state=${asked.get('state')}&code=x`));
  jest.restoreAllMocks();
  expect(state().googleAuth.status).toBe('PENDING');
});

test.each<[string, (redirect: string, state: string) => string]>([
  ['of another state', (redirect) => `${redirect}?state=guessed&code=x`],
  ['without a state', (redirect) => `${redirect}?code=x`],
  ['at another address', (redirect, state) => `https://elsewhere.example/${redirect}?state=${state}&code=x`],
])('an answer %s changes nothing', async (_, answer) => {
  const { dispatch, state, exchanges, open } = await openWithGoogle();
  const before = state();
  const asked = await open();
  await dispatch(finish(answer(asked.get('redirect_uri') ?? '', asked.get('state') ?? '')));
  expect([state() === before, exchanges]).toEqual([true, []]);
});

test('a refusal fails, and the answer to another person is nobody’s', async () => {
  const { dispatch, state, settle, exchanges, open } = await openWithGoogle();
  const first = await open();
  await dispatch(finish(`${first.get('redirect_uri')}?state=${first.get('state')}&error=access_denied`));
  expect(state().googleAuth).toMatchObject({ status: 'FAIL', showNotification: true });

  const second = await open();
  await dispatch(logout());
  await dispatch(loginWithEmailAndPass('caio', 'beira-rio'));
  await settle();
  await dispatch(finish(`${second.get('redirect_uri')}?state=${second.get('state')}&code=x`));
  expect([state().googleAuth.status, exchanges]).toEqual(['PENDING', []]);
});
