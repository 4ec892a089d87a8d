import type { Role } from '@/model/records/people';
import type { AppAction } from '../actionTable';
import { makeUser, play } from '../fixtures';
import { baseState } from './signupSlice';

const invite = (fullName: string, ...roles: Role[]): AppAction => ({
  type: 'INVITE_TOKEN_AVAILABLE',
  data: {
    fullName,
    inviteToken: 'ABC123',
    organizationId: 'school',
    organizationName: 'Escola',
    roles,
    schoolYear: null,
    schoolUnit: null,
    accessibleProductIds: ['vantel-sistema'],
  },
});
const found: AppAction = { type: 'EMAIL_FOUND', data: { email: 'bia@escola', fullName: 'Bia' } };
const typed: AppAction[] = [
  { type: 'UPDATE_NAME', name: 'Ana' },
  { type: 'UPDATE_EMAIL', email: 'ana@escola' },
  { type: 'UPDATE_PASSWORD', password: 'segredo1' },
];
const read = (...actions: AppAction[]) => play(actions).signup;

test('a new code forgets what was typed for the one before', () => {
  expect(read(...typed, invite('ABC123', 'teacher'))).toMatchObject({
    fullName: '',
    email: '',
    password: '',
    isSignUpV2: false,
  });
  expect(read(...typed, { type: 'INVITE_TOKEN_EXPIRED' })).toEqual({ ...baseState, tokenStatus: 'expired' });
});

test("the owner of an address takes over a teacher's form, never a student's", () => {
  expect(read(invite('Rui', 'teacher'), ...typed, found)).toMatchObject({
    invitedName: 'Rui',
    fullName: 'Bia',
    email: 'bia@escola',
  });
  const student = read(invite('', 'student'), ...typed, found);
  expect(student).toMatchObject({
    fullName: 'Ana',
    email: 'ana@escola',
    emailStatus: { found: true, fetching: false },
  });
});

test('whoever comes in leaves no password behind', () => {
  expect(read(...typed, { type: 'LOGIN_SUCCESS', data: makeUser() })).toMatchObject({ fullName: 'Ana', password: '' });
});

test('a look-up that failed is over', () => {
  const failed = read({ type: 'CHECK_EMAIL_REQUESTED' }, { type: 'EMAIL_VALIDATION_FAILED', error: null });
  expect(failed.emailStatus).toEqual({ fetching: false, found: false, notFound: false });
});
