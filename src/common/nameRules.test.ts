import { isFullNameValid, isUsernameValid } from './nameRules';

it.each([
  ['Bia Teles', true],
  ['José Conceição Araújo', true],
  ['Ana-Lu Prado', true],
  ['Bia Teles ', true],
  ['Bia', false],
  ['B Teles', false],
  [' Bia Teles', false],
  ['Bia  Teles', true],
  ["Bia D'Ávila", false],
  ['Bia Teles 2', false],
  ['', false],
])('full name "%s": %s', (name, expected) => expect(isFullNameValid(name)).toBe(expected));

it.each([
  ['bia1', true],
  ['BiaTeles', true],
  ['bia', false],
  ['1bia', false],
  ['bia teles', false],
  ['josé', false],
  [`b${'i'.repeat(499)}`, true],
  [`b${'i'.repeat(500)}`, false],
])('user name "%.20s": %s', (name, expected) => expect(isUsernameValid(name)).toBe(expected));
