/*
 * Drives the request for a password link against set replies and checks the outcome in the state
 * and the tracked events. A second test lets the pretend school answer, then clears the outcome
 * again.
 */
import { device } from '@/platform/pretend/pretend';
import { finishPasswordReset, requestPasswordReset } from './passwordReset';
import { openApp } from './testing/openApp';

const json = { 'Content-Type': 'application/json' };
const untouched = { succeeded: false, failed: false, errorType: '' };

// Each row holds the status, the reply, the expected error type and the error text in the tracked
// event. A status of 0 stands for no reply at all, and undefined in the last column means that no
// event is expected.
test.each<[number, object | null, string, string | undefined]>([
  [404, { user_account: 'Conta não encontrada' }, 'userAccountNotFound', 'Conta não encontrada'],
  [422, { user_account: 'Conta inválida' }, 'userAccountNotFound', 'Conta inválida'],
  [404, null, 'userAccountNotFound', undefined],
  [403, { error: 'blocked' }, 'generic', 'desconhecido'],
  [500, null, 'generic', 'desconhecido'],
  [0, null, 'networkFailed', undefined],
])('status %i with %j', async (status, reply, errorType, loggedError) => {
  const app = await openApp();
  device.school(() => {
    if (!status) throw new TypeError('Network request failed');
    return new Response(reply && JSON.stringify(reply), { status, headers: reply ? json : {} });
  });
  // Drops what opening the app has reported, so that only events of the reset are counted.
  device.told = [];
  await app.dispatch(requestPasswordReset('zur.silva'));
  expect(app.state().authentication.passwordReset).toEqual({ succeeded: false, failed: true, errorType });
  const events = device.told.filter(({ call }) => call === 'track').map(({ args }) => args[1]);
  expect(events).toMatchObject(loggedError ? [{ username: true, error: loggedError }] : []);
});

test('a link is sent to the account as it was typed', async () => {
  const app = await openApp();
  const lia = app.school.state.users.find(({ username }) => username === 'lia');
  // In a query, a bare & would end the value at "lia+a" and a bare + would be read as a space. The
  // school finds this account only if both arrive encoded.
  Object.assign(lia ?? {}, { email: 'lia+a&b@x.example' });
  await app.dispatch(requestPasswordReset('lia+a&b@x.example'));
  expect(app.state().authentication.passwordReset).toEqual({ ...untouched, succeeded: true });
  app.dispatch(finishPasswordReset());
  expect(app.state().authentication.passwordReset).toEqual(untouched);
});
