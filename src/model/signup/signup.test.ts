import { yearTagIds } from '@/model/tags/schoolYears';
import { unitTagKind, yearTagKind } from '@/model/tags/tagKinds';
import { getNextScreen } from './activationFlow';
import { isInviteForSomeoneElse } from './isInviteForSomeoneElse';

it.each([
  ['GREATER_12', 'TermsOfServiceStep', 'AuthenticationEmailAndUsernameStep'],
  ['LOWER_12', 'TermsOfServiceStep', 'AuthenticationGuardianStep'],
  ['LOWER_12', 'AuthenticationStudentNameStep', 'AuthenticationStudentGroupStep'],
  ['LOWER_12', 'AuthenticationStudentGroupStep', null],
] as const)('with the flow %s, after %s comes %s', (flow, screen, next) =>
  expect(getNextScreen(flow, screen)).toBe(next),
);

const unit = (id: string) => ({ id, name: id, kindId: unitTagKind });
const year = (name: string) => ({ id: yearTagIds[name] ?? '', name, kindId: yearTagKind });
const invite = { fullName: 'Bia Teles', schoolUnit: unit('Centro'), schoolYear: year('8° ano') };

it.each([
  ['the same person a year later', { fullName: 'BIA TELES', tags: [undefined, unit('Centro'), year('7° ano')] }, false],
  ['nothing known', { fullName: null, tags: null }, false],
  ['another name', { fullName: 'Otto Varjão' }, true],
  ['another school unit', { fullName: 'Bia Teles', tags: [unit('Ilha')] }, true],
  ['two years later', { tags: [year('6° ano')] }, true],
  ['an earlier year', { tags: [year('9° ano')] }, true],
])('an account with %s: for someone else is %3$s', (_, account, expected) =>
  expect(isInviteForSomeoneElse(account, invite)).toBe(expected),
);

it('never doubts an invitation that says nothing', () =>
  expect(isInviteForSomeoneElse({ fullName: 'Otto', tags: [unit('Ilha'), year('9° ano')] }, { fullName: '' })).toBe(
    false,
  ));
