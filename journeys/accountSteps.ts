import type { TestContext } from 'node:test';
import type { Page } from 'playwright-core';
import { device } from './place';
import { press, seen, shows } from './steps';
import { openSchool } from './support';
import { write } from './touch';

/** The room that a keyboard leaves on a phone: every step can be finished in it. */
const besideKeyboard = { width: 390, height: 500 };

/** Opens the app at a school of its own: the browser remembers nothing yet at its address. */
export async function openPage(t: TestContext, query = '') {
  const school = await openSchool();
  t.after(school.close);
  const page = await device.context.newPage();
  t.after(() => page.close());
  await page.setViewportSize(besideKeyboard);
  await page.goto(school.address + query);
  return { page, school };
}

export const fillIn = (page: Page, placeholder: string, text: string) =>
  write(seen(page.getByPlaceholder(placeholder, { exact: true })), text);

export async function enterCode(page: Page, code: string) {
  await write(seen(page.getByTestId('invite-token-input')), code);
  await seen(page.getByTestId('activation-request-btn')).tap();
}

export async function acceptTerms(page: Page) {
  await shows(page, 'TermsOfServiceStep');
  // Tapped at the box: in the middle a tap would open one of the pages that the text links to.
  const atBox = { position: { x: 10, y: 10 } };
  await seen(page.getByRole('checkbox', { name: 'política de privacidade' })).tap(atBox);
  await seen(page.getByRole('checkbox', { name: 'termos de uso' })).tap(atBox);
  await press(page, 'Continuar');
}

export async function chooseClass(page: Page, name: string) {
  await shows(page, 'AuthenticationStudentGroupStep');
  await page.getByRole('button', { name: 'Escolher turma' }).tap();
  await page.getByTestId(name).tap();
  await press(page, 'Selecionar turma');
}

/** From the login to the step that asks for the student's name, with an account of one's own. */
export async function signUpUntilName(page: Page, code: string, username: string) {
  await press(page, 'Criar conta');
  await enterCode(page, code);
  await press(page, 'Criar conta');
  await press(page, 'Tem 12 anos ou mais');
  await acceptTerms(page);
  await fillIn(page, 'e-mail do(a) estudante', `${username}@casa.example`);
  await fillIn(page, 'confirme o e-mail do(a) estudante', `${username}@casa.example`);
  await fillIn(page, 'nome de usuário do(a) estudante', username);
  await press(page, 'Continuar');
  await choosePassword(page);
}

/** From the login to the choice of a class, by the guardian of a young student. */
export async function signUpByGuardian(page: Page, code: string, username: string) {
  await press(page, 'Criar conta');
  await enterCode(page, code);
  await press(page, 'Criar conta');
  await press(page, 'Tem menos de 12 anos');
  await acceptTerms(page);
  await fillIn(page, 'nome do(a) responsável', 'Ana Brandão');
  await fillIn(page, 'e-mail do(a) responsável', 'ana@casa.example');
  await fillIn(page, 'confirme e-mail do(a) responsável', 'ana@casa.example');
  await press(page, 'Continuar');
  await press(page, 'Preencher dados de estudante');
  await fillIn(page, 'nome de usuário do(a) estudante', username);
  await page.getByText('Nesta seção').waitFor({ state: 'detached' });
  await press(page, 'Continuar');
  await choosePassword(page);
  await press(page, 'Continuar');
}

async function choosePassword(page: Page) {
  await fillIn(page, 'crie uma senha', 'segredo-novo');
  await fillIn(page, 'confirme a senha', 'segredo-novo');
  await press(page, 'Continuar');
  await shows(page, 'AuthenticationStudentNameStep');
}
