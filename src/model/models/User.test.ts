/*
 * Checks how the active role follows from the roles held and the one chosen, how the access token
 * is cut out of its header value, and which dates are restored from storage.
 */
import type { Role } from '@/model/records/people';
import { User } from './User';

describe('the active role', () => {
  // Each row gives the roles held, the role chosen and the name expected. In the second row
  // "student" isn't held, so the first role held wins: "Professor". Without roles, the name is
  // empty and no role test is true.
  it.each<[Role[], Role | undefined, string]>([
    [['teacher', 'coordinator'], 'coordinator', 'Coordenador'],
    [['teacher', 'coordinator'], 'student', 'Professor'],
    [['student'], undefined, 'Aluno'],
    [[], 'teacher', ''],
  ])('of %j with %s chosen is %s', (roles, activeRole, name) => {
    const user = new User({ roles, activeRole });
    expect(user.getActiveRoleName()).toBe(name);
    expect([user.isStudent(), user.isTeacher(), user.isCoordinator()]).toEqual(
      ['Aluno', 'Professor', 'Coordenador'].map((role) => role === name),
    );
    expect(user.isTeacherOrCoordinator()).toBe(name !== 'Aluno' && name !== '');
  });

  it('makes a student without tags one without a class', () => {
    expect(new User({ roles: ['student'] }).isStudentWithoutSchoolClass()).toBe(true);
    expect(new User({ roles: ['student'], tagIds: ['1'] }).isStudentWithoutSchoolClass()).toBe(false);
    expect(new User({ roles: ['teacher'] }).isStudentWithoutSchoolClass()).toBe(false);
  });
});

it.each([
  ['Bearer abc.def', 'abc.def'],
  ['Bearer ', null],
  ['Basic abc', null],
  [undefined, null],
])('reads the access token of %j', (token, value) => {
  const user = new User({ token });
  // "Bearer " throws as well, because the pattern needs at least one character after the space.
  if (value) expect(user.getBearerTokenValue()).toBe(value);
  else expect(() => user.getBearerTokenValue()).toThrow('unrecognized token');
});

it('is read back from storage', () => {
  const user = new User({ userId: '1', signedupAt: new Date(0), mainStudentGroupEditedAt: new Date(1) });
  const stored = User.load(JSON.parse(JSON.stringify(user)));
  // The constructor converts only `mainStudentGroupEditedAt`, so `signedupAt` is expected as the
  // ISO text that JSON made of it.
  expect(stored).toEqual(new User({ ...user, signedupAt: new Date(0).toISOString() }));
  expect(stored.mainStudentGroupEditedAt).toEqual(new Date(1));
});
