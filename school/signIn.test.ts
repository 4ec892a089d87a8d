/*
 * Follows people through the school's services: signing in, signing up with a code, choosing a
 * class, changing a profile and searching for members. Each test opens a school of its own, which
 * is why several can use the same code or user name. Requests go out either bare through `call`,
 * with headers given by hand, or through `as`, which signs a person in first. Many tests write
 * through one address and read through another, to show that both work on the same state.
 */
import { localDate } from './dates';
import { openSchool } from './testing';

describe('signing in', () => {
  // The e-mail is given partly in capitals, so its case must not matter. A wrong password and an
  // unknown name get the same status, 400.
  it.each([
    ['user name', 'lia', 'beira-rio', 200],
    ['e-mail', 'LIA@beira-rio.example', 'beira-rio', 200],
    ['wrong password', 'lia', 'beira-mar', 400],
    ['nobody', 'ninguem', 'beira-rio', 400],
  ])('answers %s', async (_, username, password, status) => {
    expect((await openSchool().login(username, password)).status).toBe(status);
  });

  it('gives every membership of an account, each with a token of its own', async () => {
    const school = openSchool();
    const { results } = (await school.login('alice')).body;
    expect(results).toHaveLength(2);
    const [first, second] = results;
    // Trades the token of one membership for that of another by naming the other's organization.
    // It must be the very token that the login gave, not a fresh one.
    const bare = await school.call('POST', `/identity/public/auth/access-tokens/${second._embedded.organization.id}`, {
      headers: { Authorization: `Bearer ${first.access_token}` },
    });
    expect(bare.body.access_token).toBe(second.access_token);
    // This header holds the token without "Bearer", a form that has to work as well.
    const me = await school.call('GET', '/identity/public/auth/me', {
      headers: { Authorization: second.access_token },
    });
    expect(me.body.membership_id).toBe(second.membership_id);
  });

  // A 401 or 403 ends the app's session, unless its `error` names another reason than the credentials.
  it.each([
    ['no token', '/platform/syllabi', {}, 401, 'invalid_credentials'],
    ['a made-up token', '/platform/syllabi', { Authorization: 'Bearer x.y' }, 401, 'invalid_credentials'],
    ['a role that the person lacks', '/platform/syllabi', { 'X-Orvana-Active-Role': 'teacher' }, 403, 'role_not_held'],
    ['a path for teachers', '/platform/members/students', {}, 403, 'role_not_allowed'],
    ['an unknown path', '/platform/nowhere', {}, 404, 'not_found'],
  ])('refuses %s', async (what, path, headers, status, error) => {
    const school = openSchool();
    const lia = await school.as('lia');
    // The name of the case decides whether Lia's token is sent: a name that contains "token" goes
    // without it and brings its own header, if any. Renaming a case can thus change what it tests.
    // The unknown path needs her token, or the reply would be the 401 of a missing one.
    const signed = what.includes('token') ? {} : { Authorization: `Bearer ${lia.token.access_token}` };
    const reply = await school.call('GET', path, { headers: { ...signed, ...headers } as Record<string, string> });
    expect([reply.status, reply.type, reply.body.error]).toEqual([status, 'application/json', error]);
  });

  it('takes token and role of a GET from the address too', async () => {
    const school = openSchool();
    const { token } = await school.as('lia');
    // `_active_role=null` carries the word "null", which must count as no role at all instead of a
    // role that Lia lacks.
    const address = `/platform/syllabi?year=all&_token=${token.access_token}&_platform=web&_app_ver=8.0.0&_active_role=null`;
    // A refusal would fail here too: its body is an object without a length, and `toHaveLength`
    // throws on that even after `not`.
    expect((await school.call('GET', address)).body).not.toHaveLength(0);
  });
});

describe('signing up', () => {
  const code = '/identity/public/rpc/memberships/by-token/NOVO6';

  it('turns a code into an account with a class', async () => {
    const school = openSchool();
    // Looking at an invite does not use it up; the sign-up below still works with the same code.
    const invite = (await school.call('GET', '/identity/public/invites/by-token/NOVO6?embed=organization,tags')).body;
    expect(invite).toMatchObject({ available: true, _embedded: { tags: { school_year: { name: '6° ano' } } } });

    const body = { username: 'novata', name: 'Novata Souza', password: 'segredo1' };
    // This reply already holds a token, which the next two requests need: the person chooses a
    // class while signed in, and only then finishes.
    const { access_token } = (await school.call('POST', `${code}/signup-using-previous-membership`, { body })).body;
    const headers = { Authorization: `Bearer ${access_token}` };
    const classes = await school.call('GET', '/platform/student_groups/signup_available_for_student', { headers });
    const finished = await school.call('POST', '/identity/public/rpc/memberships/finish-signup', {
      headers,
      body: { full_name: 'Novata Souza Lima', student_group_id: classes.body[0].id },
    });
    expect(finished.body._embedded.membership.student_group_ids).toEqual([classes.body[0].id]);

    expect((await school.login('novata', 'segredo1')).status).toBe(200);
    // A used code is still found, but no longer available. An unknown one gives 404, as a later
    // test shows.
    expect((await school.call('GET', '/identity/public/invites/by-token/NOVO6')).body.available).toBe(false);
  });

  it('lets an invited teacher give homework to the class of their subject', async () => {
    const school = openSchool();
    const body = { email: 'ciro@casa.example', password: 'beira-rio', full_name: 'Ciro Vidigal Antunes' };
    await school.call('POST', '/identity/public/rpc/memberships/by-token/PROF26/signup', { body });
    const [ciro, pedro] = [await school.as('ciro@casa.example'), await school.as('pedro')];
    // `year=all` may bring syllabi that others teach, so only those that name Ciro as a teacher
    // are kept.
    const taught = (await ciro.get('/syllabi?year=all')).body.filter((one: { teachers: { member_id: string }[] }) =>
      one.teachers.some(({ member_id }) => member_id === ciro.id),
    );
    expect(taught).toHaveLength(1);
    const [group] = (await ciro.get('/identity/public/member/student-groups')).body;
    expect(taught[0].student_group_ids).toContain(group.id);

    // The client chooses the id itself, and the homework goes to Pedro alone although it names a
    // whole class.
    const homework = {
      id: 'a2b1f3c4-0000-4000-8000-000000000001',
      type: 'homework',
      title: 'A primeira de Ciro',
      is_draft: false,
      syllabus_id: taught[0].id,
      student_group_id: group.id,
      assigned_students: [pedro.id],
      exercise_ids: [],
      start_date: localDate(new Date()),
    };
    await ciro.put('/activities/bulk-upsert', [homework]);
    // Read as Pedro, so the homework has to pass from the teacher's request to the student's list.
    const { results } = (await pedro.get('/activities/for-me')).body;
    expect(results.map((one: { title: string }) => one.title)).toContain(homework.title);
  });

  it('gives a user name to one person only', async () => {
    const school = openSchool();
    // The e-mails differ from call to call, so the shared user name is the reason left for the
    // refusal.
    const signUp = (token: string, email: string) =>
      school.call('POST', `/identity/public/rpc/memberships/by-token/${token}/signup-using-previous-membership`, {
        body: { email, username: 'novata', name: 'Novata Souza', password: 'segredo1' },
      });
    expect((await signUp('NOVO6', 'novata@familia.example')).status).toBe(200);
    const second = await signUp('NOVO8', 'outra@familia.example');
    expect([second.status, second.body.error]).toEqual([422, 'username_taken']);
    // The refusal has to come before the code is spent, or the person could not try again with
    // another name.
    expect((await school.call('GET', '/identity/public/invites/by-token/NOVO8')).body.available).toBe(true);
  });

  it('refuses a second material of the same year, and an unknown code', async () => {
    const school = openSchool();
    // Lia already has an account, and her 409 differs from the 422 that a new person gets for a
    // taken user name.
    const again = await school.call('POST', `${code}/signup-using-previous-membership`, { body: { username: 'lia' } });
    expect(again.status).toBe(409);
    expect((await school.call('GET', '/identity/public/invites/by-token/NADA')).status).toBe(404);
  });
});

describe('people and classes', () => {
  it('lets a student without class choose one, and shows it everywhere at once', async () => {
    const school = openSchool();
    const samuel = await school.as('samuel');
    const [first] = (await samuel.get('/student_groups/signup_available_for_student')).body;
    await samuel.put(`/me/student-groups/${first.id}/join`);
    expect((await samuel.get('/student_groups/signup_available_for_student')).body).toEqual([]);
    // `toMatchObject` compares the length of arrays as well, so this also proves that Samuel is in
    // one class only.
    expect((await samuel.get('/identity/public/member/student-groups')).body).toMatchObject([{ id: first.id }]);
    expect((await samuel.get('/syllabi?year=all')).body).not.toHaveLength(0);
    // What the class was given before Samuel joined it is not his.
    expect((await samuel.get('/activities/for-me')).body.results).toEqual([]);
    expect((await samuel.get('/study-guide/weekly-reports-for-me')).body.results).toEqual([]);
  });

  it('marks the fields of a profile that it refuses', async () => {
    const lia = await openSchool().as('lia');
    const refused = await lia.patch('/me/profile', { email: 'caio@beira-rio.example', password: 'curta' });
    // Both fields are wrong in one request and both must be named, so that a form can mark them
    // together.
    expect([refused.status, Object.keys(refused.body)]).toEqual([422, ['email', 'password']]);
    expect((await lia.patch('/me/profile', { full_name: 'Lia M. Sabino' })).body._embedded.user.full_name).toBe(
      'Lia M. Sabino',
    );
  });

  it('finds members by role, class and tags', async () => {
    const lia = await openSchool().as('lia');
    const { tag_ids, student_group_ids } = lia.token._embedded.membership;
    const search = async (filters: object) => (await lia.post('/members/search', { filters })).body;
    const staff = await search({ roles: { $in: ['teacher', 'coordinator'] } });
    const byClass = await search({ roles: 'student', student_group_ids });
    // The number follows the sample tables and changes when staff are added there.
    expect(staff).toHaveLength(7);
    // Keeps the next comparison from passing on two empty lists.
    expect(byClass.length).toBeGreaterThan(5);
    // The class and its tags must find the same students, in the same order too, since `toEqual`
    // compares arrays by position.
    expect(await search({ roles: 'student', tags: tag_ids })).toEqual(byClass);
  });
});
