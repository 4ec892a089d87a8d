import { getEmailTypoSuggestion, isEmailValid, isFullNameValid, isUsernameValid } from './accountRules';

it.each([
  ['Bia Teles', true],
  ['José Conceição Araújo', true],
  ['Ana-Lu Prado', true],
  ['Bia Teles ', true],
  ['Bia', false],
  ['B Teles', false],
  [' Bia Teles', false],
  ['Bia  Teles', true],
  ["Bia D'Ávila", true],
  ['Sant’Anna Teles', true],
  ["Bia 'Teles", false],
  ["Bia Teles'", false],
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

test('e-mail addresses', () => {
  const good = ['ANA.Lima+1@Escola.com.br', 'josé@a-b.co', '"ana lima"@a.com', 'ana@[10.0.0.1]'];
  const bad = [
    'ana',
    'ana@escola',
    'ana@escola.b',
    'ana..lima@a.com',
    'ana@escolá.com',
    'ana lima@a.com',
    'ana@a.com ',
  ];
  expect(good.filter(isEmailValid)).toEqual(good);
  expect(bad.filter(isEmailValid)).toEqual([]);
  expect(['a@gmial.com', 'a@hotmail.com.br', 'a@gmail.com', 'a@escola.br', 'a'].map(getEmailTypoSuggestion)).toEqual([
    'a@gmail.com',
    'a@hotmail.com',
    null,
    null,
    null,
  ]);
});
