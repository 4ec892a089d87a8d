import { yearTagIds } from '@/model/tags/schoolYears';
import { unitTagKind, yearTagKind } from '@/model/tags/tagKinds';
import type { ActivationScreen } from '../models/ActivationScreen';
import { getNextScreen, inferActivationFlow } from './activationFlow';
import { isInviteForSomeoneElse } from './isInviteForSomeoneElse';

const nobody = { returning: false, greaterThan12: false, loggedIn: false };

it.each([
  [{}, 'LOWER_12'],
  [{ loggedIn: true }, 'LOGGED'],
  [{ loggedIn: true, greaterThan12: true }, 'GREATER_12'],
  [{ returning: true, greaterThan12: true }, 'RETURNING'],
])('%j takes the flow %s', (answers, flow) => expect(inferActivationFlow({ ...nobody, ...answers })).toBe(flow));

it.each<[ActivationScreen, object, ActivationScreen | null]>([
  ['TermsOfServiceStep', { greaterThan12: true }, 'AuthenticationEmailAndUsernameStep'],
  ['TermsOfServiceStep', {}, 'AuthenticationGuardianStep'],
  ['TermsOfServiceStep', { loggedIn: true }, 'AuthenticationStudentGroupStep'],
  ['AuthenticationStudentGroupStep', {}, 'AuthenticationSummaryStep'],
  ['AuthenticationStudentGroupStep', { returning: true }, 'AuthenticationEndingStep'],
  ['InviteOverview', { returning: true }, 'TermsOfServiceStep'],
  ['InviteOverview', { loggedIn: true }, 'TermsOfServiceStep'],
  ['AuthenticationEndingStep', {}, null],
])('after %s, with %j, comes %s', (screen, answers, next) =>
  expect(getNextScreen(inferActivationFlow({ ...nobody, ...answers }), screen)).toBe(next),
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
