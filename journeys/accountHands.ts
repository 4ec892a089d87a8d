import assert from 'node:assert/strict';
import type { Locator, Page } from 'playwright-core';
import type { ScreenName } from '../src/app/screensConfig';
import { chooseClass } from './accountSteps';
import { seen } from './steps';
import { timeout } from './support';
import { write } from './touch';

const password = 'segredo-novo';
const samplePassword = 'beira-rio';

export type Road = {
  code: string;
  /** The person is signed in already. */
  isOpen?: boolean;
  /** What the person answers on the way, by the text of the button. */
  answers: string[];
  email: string;
  username: string;
  password: string;
  expected: { name: string; email: string; memberships: number };
};

const student = { code: 'NOVO8', username: 'verinha', password, email: 'vera@casa.example' };
const tito = { code: 'NOVO8', username: 'tito', password: samplePassword, email: '' };
export const roads: Record<string, Road> = {
  'a student from 12 on': {
    ...student,
    answers: ['Criar conta', 'Tem 12 anos ou mais'],
    expected: { name: 'Vera Pinho', email: student.email, memberships: 1 },
  },
  'a guardian': {
    ...student,
    answers: ['Criar conta', 'Tem menos de 12 anos'],
    expected: { name: 'Vera Pinho', email: student.email, memberships: 1 },
  },
  'a student of last year': {
    ...tito,
    answers: ['Já tenho conta'],
    expected: { name: 'Tito Lacerda Moura', email: 'tito@beira-rio.example', memberships: 2 },
  },
  'a signed-in student': {
    ...tito,
    isOpen: true,
    answers: [],
    expected: { name: 'Tito Lacerda Moura', email: 'tito@beira-rio.example', memberships: 2 },
  },
  'a new teacher': {
    code: 'PROF26',
    username: 'ciro@casa.example',
    email: 'ciro@casa.example',
    password,
    answers: [],
    expected: { name: 'Ciro Vidigal Antunes', email: 'ciro@casa.example', memberships: 1 },
  },
  'a teacher with an account': {
    code: 'PROF26',
    username: 'caio',
    email: 'caio@beira-rio.example',
    password: samplePassword,
    answers: [],
    expected: { name: 'Caio Bertolazzo Reis', email: 'caio@beira-rio.example', memberships: 2 },
  },
};

/** All screens that have come to the front, in their order. */
export const passedScreens = (page: Page) =>
  page.evaluate(() =>
    window.device.told.flatMap(({ call, args: [crumb] }) => {
      if (call !== 'breadcrumb') return [];
      const { category, data } = crumb as { category?: string; data: { to: ScreenName } };
      return category === 'navigation' ? [data.to] : [];
    }),
  );

export const topScreen = async (page: Page) => (await passedScreens(page)).at(-1) ?? 'Login';

/** What a person does on each screen, whatever led there. A late reply to an earlier press may open another screen. */
export function createHands(page: Page, road: Road, taps: number) {
  const hands = createEachHand(page, road, taps);
  return async (screen: ScreenName) => {
    const act = hands[screen];
    assert.ok(act, `led to ${screen}`);
    page.setDefaultTimeout(10_000);
    await act().catch(async (error) => {
      if ((await topScreen(page)) === screen) throw error;
    });
    page.setDefaultTimeout(timeout);
  };
}

function createEachHand(page: Page, road: Road, taps: number) {
  async function press(button: Locator) {
    await button.scrollIntoViewIfNeeded();
    const box = await button.boundingBox();
    assert.ok(box);
    for (let left = taps; left > 0; left -= 1) {
      await page.touchscreen.tap(box.x + box.width / 2, box.y + box.height / 2);
      await page.waitForTimeout(60);
    }
  }
  const button = (text: string) => seen(page.getByText(text, { exact: true }));
  const fill = async (placeholder: string | RegExp, text: string) => {
    const field = seen(page.getByPlaceholder(placeholder, { exact: true }));
    if ((await field.inputValue()) !== text) await write(field, text);
  };
  const fillById = (testID: string, text: string) => write(seen(page.getByTestId(testID)), text);
  const answer = async () => {
    for (const text of road.answers) if (await button(text).isVisible()) return press(button(text));
  };
  const tick = async (name: string) => {
    const box = seen(page.getByRole('checkbox', { name }));
    // Tapped at the box: in the middle a tap would open one of the pages that the text links to.
    if ((await box.getAttribute('aria-checked')) !== 'true') await box.tap({ position: { x: 10, y: 10 } });
  };
  const goOn = () => press(button('Continuar'));

  const hands: Partial<Record<ScreenName, () => Promise<unknown>>> = {
    Login: () => press(button('Criar conta')),
    async InviteTokenValidation() {
      await fillById('invite-token-input', road.code);
      await press(seen(page.getByTestId('activation-request-btn')));
    },
    FirstAuthenticationWelcomeStep: answer,
    FirstAuthenticationAgeCheckStep: answer,
    async TermsOfServiceStep() {
      await tick('política de privacidade');
      await tick('termos de uso');
      await goOn();
    },
    async AuthenticationGuardianStep() {
      await fill('nome do(a) responsável', 'Ana Pinho');
      await fill('e-mail do(a) responsável', 'ana@casa.example');
      await fill('confirme e-mail do(a) responsável', 'ana@casa.example');
      await goOn();
    },
    async AuthenticationEmailAndUsernameStep() {
      await fill('nome de usuário do(a) estudante', road.username);
      await fill(/^e-mail do\(a\) estudante/, road.email);
      await fill(/^confirme o e-mail do\(a\) estudante/, road.email);
      await goOn();
    },
    async AuthenticationStudentPasswordStep() {
      await fill('crie uma senha', road.password);
      await fill('confirme a senha', road.password);
      await goOn();
    },
    async AuthenticationStudentNameStep() {
      await fill('nome completo', road.expected.name);
      await goOn();
    },
    AuthenticationStudentGroupStep: () => chooseClass(page, '8º A'),
    AuthenticationSummaryStep: () => press(button('Ir para a tela inicial do Orvana')),
    // This screen plays an animation, and leads on by itself.
    AuthenticationEndingStep: async () => undefined,
    async AuthenticationReturningEmailStep() {
      await fill('e-mail ou nome de usuário', road.username);
      await fill('senha', road.password);
      await goOn();
    },
    InviteOverview: goOn,
    async ValidateEmail() {
      await fillById('email-input', road.email);
      await fillById('email-confirmation-input', road.email);
      await press(seen(page.getByTestId('to-validate-email-btn')));
    },
    async CreatePassword() {
      await fillById('password-input', road.password);
      await press(seen(page.getByTestId('create-password-btn')));
    },
    async FirstSignIn() {
      await fillById('password-input', road.password);
      await press(seen(page.getByTestId('first-signin-btn')));
    },
  };
  return hands;
}
