import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { timeout } from '@/common/promiseUtils';
import { seeDialog } from '@/kit/testing/seeDialog';
import * as appState from '@/platform/appState';
import { device, noNetwork } from '@/platform/pretend/pretend';
import type { AppStore } from '@/store/configureStore';
import { openSchool } from '../../school/testing';
import { App } from './App';
import type { ScreenName } from './screensConfig';
import { createRun } from './start/createRun';

// A tablet goes from one pupil to the next, on a bad line. Nobody may ever come into somebody else's account, nor to a
// screen that leads nowhere.

const turns = 80;

/** Where `chance` begins, so that each run has the same numbers. */
let last = 3;
const chance = () => {
  last = (last * 48271) % 2147483647;
  return last / 2147483647;
};
const pick = (list: readonly string[]) => list[Math.floor(chance() * list.length)] ?? '';

const school = openSchool();

interface Person {
  username: string;
  password: string;
  /** The invitation of somebody who has no account yet. */
  code?: string;
}

let newcomers = 0;
function meetSomebody(): Person {
  if (chance() < 0.5) return { username: pick(['lia', 'samuel', 'ivo', 'tito']), password: 'beira-rio' };
  newcomers += 1;
  const code = `N${newcomers}`;
  const invite = school.state.invites.find(({ token }) => token === 'NOVO8');
  if (invite) school.state.invites.push({ ...invite, token: code, membership_id: null });
  return { username: `novato${newcomers}`, password: 'segredo-novo', code };
}

let person = meetSomebody();
/** Whose data stand in the steps of a sign-up. */
let applicant = person;
/** Who has signed in or up last. */
let holder = person;

let store: AppStore | undefined;
const isSignedIn = () => store?.getState().authentication.loggedIn ?? false;

const getTop = (): ScreenName => {
  const screens = device.told.flatMap(({ call, args: [crumb] }) => {
    const { category, data } = (crumb ?? {}) as { category?: string; data?: { to: ScreenName } };
    return call === 'breadcrumb' && category === 'navigation' && data ? data.to : [];
  });
  return screens.at(-1) ?? 'Login';
};

const press = (text: string) => {
  const found = screen.queryAllByText(text).at(-1);
  if (found) fireEvent.press(found);
};
const fill = (placeholder: string, text: string) => {
  const field = screen.queryAllByPlaceholderText(placeholder).at(-1);
  if (field) fireEvent.changeText(field, text);
};

/** What a person does to go on. Whoever finds somebody else's account leaves it. */
const hands: Partial<Record<ScreenName, () => unknown>> = {
  Home() {
    const out = screen.queryByTestId('logout-btn') ?? screen.queryByTestId('home-tab-profile');
    if (out) fireEvent.press(out);
  },
  ForcedPasswordReset: () => press('Sair'),
  Login() {
    if (person.code && chance() < 0.8) return press('Criar conta');
    fireEvent.changeText(screen.getByTestId('username-input'), person.username);
    fireEvent.changeText(screen.getByTestId('password-input'), person.password);
    // There is no button while the login of another person is under way.
    const button = screen.queryByTestId('login-btn');
    if (!button) return;
    holder = person;
    fireEvent.press(button);
  },
  InviteTokenValidation() {
    fireEvent.changeText(screen.getByTestId('invite-token-input'), person.code ?? pick(['NOVO6', 'NOVO8']));
    press('Ativar');
  },
  async FirstAuthenticationWelcomeStep() {
    // The buttons of this screen come after a moment.
    await act(() => timeout(1900));
    press(person.code ? 'Criar conta' : 'Já tenho conta');
  },
  FirstAuthenticationAgeCheckStep: () => press('Tem 12 anos ou mais'),
  AuthenticationReturningEmailStep() {
    applicant = person;
    fill('e-mail ou nome de usuário', person.username);
    fill('senha', person.password);
    press('Continuar');
  },
  InviteOverview: () => press('Continuar'),
  TermsOfServiceStep() {
    for (const box of screen.queryAllByRole('checkbox', { checked: false })) fireEvent.press(box);
    const usesCode = screen.queryByPlaceholderText('e-mail ou nome de usuário');
    if (usesCode && !isSignedIn()) holder = applicant;
    press('Continuar');
  },
  AuthenticationEmailAndUsernameStep() {
    applicant = person;
    fill('e-mail do(a) estudante', `${person.username}@casa.example`);
    fill('confirme o e-mail do(a) estudante', `${person.username}@casa.example`);
    fill('nome de usuário do(a) estudante', person.username);
    press('Continuar');
  },
  AuthenticationStudentPasswordStep() {
    fill('crie uma senha', person.password);
    fill('confirme a senha', person.password);
    press('Continuar');
  },
  AuthenticationStudentNameStep() {
    holder = applicant;
    fill('nome completo', 'Vera Pinho');
    press('Continuar');
  },
  async AuthenticationStudentGroupStep() {
    if (person !== holder) return press('Sair');
    const field = screen.queryByLabelText('Escolher turma');
    if (field) fireEvent.press(field);
    await seeDialog();
    const option = screen.queryByTestId('8º A') ?? screen.queryByTestId('6º A');
    if (option) fireEvent.press(option);
    press('Selecionar turma');
  },
};

let underWay = 0;
/** Some replies are late, and some are lost. */
async function answer(request: Request) {
  underWay += 1;
  const accident = chance();
  try {
    await timeout(accident < 0.2 ? 400 : 5);
    const reply = await school.fetch(request);
    if (accident > 0.95) throw noNetwork();
    return reply;
  } finally {
    underWay -= 1;
  }
}

const open = () => {
  device.told.length = 0;
  const keep = (started: { store: AppStore }) => {
    store = started.store;
  };
  return render(<App onStart={keep} run={createRun()} />);
};

const acts: [until: number, name: string, run: () => unknown][] = [
  [0.76, 'go on', () => hands[getTop()]?.()],
  [0.8, 'go back', () => act(() => void device.back())],
  [0.84, 'press a way out', () => press(pick(['Voltar', 'Sair', 'Cancelar']))],
  [0.88, 'open a link', () => act(() => device.link('tavrin://escola/homeworks'))],
  [0.93, 'start the app again', restart],
  [1, 'hand the tablet on', () => (person = meetSomebody())],
];

let app: ReturnType<typeof open>;
async function restart() {
  app.unmount();
  await device.restart();
  app = open();
}

const wrongHomes: string[] = [];
const deadEnds: string[] = [];

/** Waits for all replies of the school. Then notes the faults: somebody else's home, or a screen without a button. */
async function look(trail: string) {
  const hasWay = () => screen.queryAllByRole('button', { disabled: false }).length > 0;
  for (let quiet = 0, left = 400; left > 0 && (quiet < 4 || !hasWay()); left -= 1) {
    await act(() => timeout(25));
    quiet = underWay > 0 ? 0 : quiet + 1;
  }
  if (!hasWay()) deadEnds.push(trail);
  const username = isSignedIn() && store?.getState().user.username;
  if (getTop() === 'Home' && username && username !== holder.username) wrongHomes.push(`${trail}: ${username}`);
}

test('people who share a tablet come into their own accounts, and always find a way', async () => {
  jest.spyOn(appState, 'repeat').mockReturnValue(() => undefined);
  device.school(answer);
  app = open();
  await look('start');
  const trail: string[] = [];
  for (let turn = 0; turn < turns; turn += 1) {
    const number = chance();
    const [, name, run] = acts.find(([until]) => number < until) ?? [];
    trail.push(`${person.username} on ${getTop()}: ${name}`);
    await run?.();
    // Often the next touch comes before the answer.
    if (chance() < 0.6) await look(trail.slice(-8).join(' > '));
    else await act(() => timeout(30));
  }
  process.stdout.write(`▸ homes of somebody else ${wrongHomes.length}, screens without a way ${deadEnds.length}\n`);
  expect([wrongHomes, deadEnds]).toEqual([[], []]);
});
