import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import type { Fault } from '../../../../school/control';
import { openAccounts } from '../testing/openAccounts';
import { LoginContainer } from './LoginContainer';
import { ResetPasswordScene } from './ResetPasswordScene';

// The thirty seconds of a service that never answers pass in a moment.
beforeEach(() => jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick'] }));
afterEach(() => jest.useRealTimers());

const type = (testID: string, text: string) => fireEvent.changeText(screen.getByTestId(testID), text);
/** Presses twice, as impatient people do. */
const press = (testID: string) => {
  fireEvent.press(screen.getByTestId(testID));
  fireEvent.press(screen.getByTestId(testID));
};

const loginPath = '/access-tokens/multi';
const offline = 'Problema de conexão com a internet.';

it.each<[string, Partial<Fault> | null, string]>([
  ['a wrong password', null, 'Usuário/Senha inválidos.'],
  ['a server error', { kind: 'fail', status: 500 }, 'Erro ao fazer login. Tente novamente.'],
  ['a lost connection', { kind: 'refuse connection' }, offline],
  ['a service that never answers', { kind: 'never answer' }, offline],
])('the login tells %s, each time, and keeps the name', async (_, fault, expected) => {
  const { dispatch, notice, open, school, moves } = await openAccounts();
  if (fault) school.control.fault({ path: loginPath, ...fault } as Fault);
  open(LoginContainer);
  type('username-input', 'lia');
  for (let attempt = 1; attempt <= 2; attempt += 1) {
    dispatch({ type: 'RESET_NOTIFICATION' });
    type('password-input', 'beira-mar');
    press('login-btn');
    await waitFor(() => expect(notice()).toBe(expected), { interval: 500 });
    await waitFor(() => expect(screen.getByTestId('login-btn')).toBeTruthy());
    expect(school.control.received(loginPath)).toHaveLength(attempt);
  }
  expect(screen.getByTestId('username-input').props.value).toBe('lia');
  expect(screen.getByTestId('password-input').props.value).toBe('');
  expect(moves).toEqual([]);
});

it.each(['beira-rio', 'beira-mar'])('a login that was given up says and opens nothing: %s', async (password) => {
  const { cover, moves, notice, open, school, state } = await openAccounts();
  open(LoginContainer);
  type('username-input', 'lia');
  type('password-input', password);
  press('login-btn');
  cover();
  await waitFor(() => expect(school.control.received(loginPath)).toHaveLength(1));
  await waitFor(() => expect(screen.getByTestId('login-btn')).toBeTruthy());
  expect([moves, notice(), state().authentication.loggedIn]).toEqual([[], undefined, false]);
});

it('leads accounts of other products to the help, and says nothing about what others did', async () => {
  const { dispatch, moves, notice, open, school } = await openAccounts();
  for (const membership of school.state.memberships) membership.products = ['vantel-ludrel'];
  open(LoginContainer);
  act(() => {
    dispatch({ type: 'SIGNUP_FAILED', error: new Error('of another screen') });
  });
  type('username-input', 'lia');
  type('password-input', 'beira-rio');
  press('login-btn');
  await waitFor(() => expect(moves).toEqual(['present AuthenticationHelp']));
  expect(notice()).toBeUndefined();
});

it('asks for a new password, and says when nobody has the account', async () => {
  const { cover, moves, open, school } = await openAccounts();
  open(ResetPasswordScene);
  type('user-account-input', '   ');
  press('to-reset-password-btn');
  expect(school.control.received('/password-reset-tokens')).toHaveLength(0);

  const path = '/password-reset-tokens';
  for (const [account, fault, explanation] of [
    ['ninguem', null, 'O nome de usuário ou email informado não está cadastrado.'],
    ['lia', { kind: 'fail', status: 500 }, 'Erro ao solicitar redefinição de senha. Tente novamente.'],
    ['lia', { kind: 'refuse connection' }, offline],
    ['lia', { kind: 'never answer' }, offline],
  ] as const) {
    if (fault) school.control.fault({ path, times: 1, ...fault });
    type('user-account-input', account);
    press('to-reset-password-btn');
    await waitFor(() => expect(screen.getByText(explanation)).toBeTruthy(), { interval: 500 });
    type('user-account-input', '');
    expect(screen.queryByText(explanation)).toBeNull();
  }

  type('user-account-input', ' lia ');
  press('to-reset-password-btn');
  // The help is open when the answer comes: whoever closes it finds that the e-mail was sent.
  cover();
  await waitFor(() => expect(moves).toEqual(['replace ResetEmailSent']));
  const addresses = school.control.received(path).map(({ address }) => address.split('=')[1]);
  expect(addresses).toEqual(['ninguem', 'lia', 'lia', 'lia', 'lia']);
});
