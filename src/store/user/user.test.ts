import { User, type UserRecord } from '@/model/models/User';
import type { AppAction } from '../actionTable';
import { fetchOf, makeUser, play } from '../fixtures';

const membership = { membershipId: 'ana' } as User['memberships'][number];
const ana = makeUser({
  roles: ['student', 'teacher'],
  activeRole: 'teacher',
  organizationName: 'Escola',
  email: 'ana@escola',
  memberships: [membership],
});
const signedIn = play([{ type: 'LOGIN_SUCCESS', data: ana }]);
const reply = (fields: UserRecord) => User.load({ membershipId: 'ana', ...fields });

describe('a reply changes the fields that it is about', () => {
  test.each<[string, AppAction, UserRecord]>([
    [
      'a login: all, but for a role that it does not choose',
      { type: 'LOGIN_SUCCESS', data: reply({ name: 'Ana Lima', organizationName: 'Colégio' }) },
      {
        name: 'Ana Lima',
        organizationName: 'Colégio',
        activeRole: 'teacher',
        memberships: [],
        roles: [],
        email: undefined,
      },
    ],
    [
      'a profile edit: name, address and classes',
      { type: 'USER_PROFILE_EDIT_SUCCESS', data: reply({ name: 'Ana Lima', studentGroupIds: ['7A'] }) },
      { ...ana, name: 'Ana Lima', email: undefined, studentGroupIds: ['7A'] },
    ],
    [
      'a new password: the mark, and the token if there is a new one',
      { type: 'USER_PASSWORD_RESET_SUCCESS', data: reply({ name: 'Other', token: 'Bearer b' }) },
      { ...ana, token: 'Bearer b' },
    ],
    [
      'what the service says of the user: neither token nor memberships',
      { type: 'USER_INFO_UPDATED', data: reply({ ...ana, token: 'Bearer b', memberships: [], name: 'Ana Lima' }) },
      { ...ana, name: 'Ana Lima' },
    ],
    ['the memberships', { type: 'FETCH_MEMBERSHIPS_SUCCESS', memberships: [] }, { ...ana, memberships: [] }],
  ])('%s', (_, action, fields) => {
    const { user } = play([action], signedIn);
    expect(user).toBeInstanceOf(User);
    expect(user).toMatchObject(fields);
  });

  test('and gives the held user back when it repeats it', () => {
    const repeated: AppAction[] = [
      { type: 'LOGIN_SUCCESS', data: User.load(ana) },
      { type: 'USER_INFO_UPDATED', data: User.load(ana) },
      { type: 'FETCH_MEMBERSHIPS_SUCCESS', memberships: [{ ...membership }] },
    ];
    expect(play(repeated, signedIn)).toBe(signedIn);
  });
});

test('a refused profile edit tells of each field until the form is left', () => {
  const errorsByField = { email: 'E-mail em uso' };
  const refused = play([
    { type: 'USER_PROFILE_EDIT_REQUESTED' },
    { type: 'USER_PROFILE_EDIT_ERROR', error: null, errorsByField },
  ]);
  expect(refused.userProfileEdit).toEqual({ status: 'error', errorsByField });
  const left = play([{ type: 'PROFILE_EDIT_STATUS_CLEANUP_REQUESTED' }], refused);
  expect(left.userProfileEdit).toEqual({ status: 'initial', errorsByField: {} });
});

test('an introduction counts as seen at once, fetched or not', () => {
  const onboardingId = 'duplicate-activity';
  const seen: AppAction = { type: 'MARK_ONBOARDING_AS_VIEWED', onboardingId };
  const fetched = fetchOf('onboardingStatusResource', { onboardingId }).done(false);
  expect(play([seen]).onboardingStatusResource).toEqual({ [onboardingId]: { data: true } });
  expect(play([...fetched, seen]).onboardingStatusResource[onboardingId]).toMatchObject({
    status: 'success',
    data: true,
  });
});
