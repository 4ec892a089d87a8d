import { openSchool } from './testing';

const open = async () => {
  const school = openSchool();
  const [lia, davi, caio] = [await school.as('lia'), await school.as('davi'), await school.as('caio')];
  const syllabus = (await lia.get('/syllabi?year=all')).body.find(
    (one: { display_name: string }) => one.display_name === 'Ciências 6º ano',
  );
  const groups = (await caio.get('/student_groups')).body;
  const classOf = (name: string): string => groups.find((one: { name: string }) => one.name === name).id;
  const homework = school.give({
    title: 'Só para o 6º A',
    syllabus: 'Ciências 6º ano',
    group: '6º A',
    students: ['lia', 'davi'],
    start: '-1',
    end: '+1',
  });
  const post = {
    attachments: [],
    happened_at: '2026-05-12T10:00:00.000Z',
    student_membership_ids: [davi.id],
    syllabus_ids: [syllabus.id],
    title: 'O terrário',
    visible_for_roles: ['student', 'teacher', 'coordinator'],
  };
  const { id } = (await caio.post('/portfolio_posts', post)).body;
  const thread = `/syllabi/${syllabus.id}/resource-threads/new-scope/comments`;
  const comment = (group: string) => ({ text: 'Oi', student_group_id: classOf(group) });
  const help = { homework_id: homework.id, exercise_id: 'e', card_id: 'c' };
  return {
    school,
    calls: {
      'read the portfolio of davi': ['POST', `/portfolio_posts/${davi.id}`, { syllabus_ids: [] }],
      'write a post': ['POST', '/portfolio_posts', post],
      'replace a post': ['PUT', `/portfolio_posts/update/${id}`, post],
      'change a post': ['PATCH', `/portfolio_posts/${id}`, { title: 'Outro' }],
      'delete a post': ['DELETE', `/portfolio_posts/delete/${id}`],
      'comment in the 6º A': ['PUT', `${thread}/a`, comment('6º A')],
      'comment in the 6º B': ['PUT', `${thread}/b`, comment('6º B')],
      'see what helped the 6º A': ['GET', `/homeworks/${homework.id}/helped-mes`],
      'say what helped in the 6º A': ['POST', '/helped-mes', help],
      'read the results of davi': ['GET', `/activities/student-accumulated-scoring?student_id=${davi.id}`],
      'join a class': ['PUT', `/me/student-groups/${classOf('6º B')}/join`],
    } satisfies Record<string, [method: string, path: string, body?: object]>,
  };
};

it.each([
  ['davi', 'read the portfolio of davi', 200],
  ['caio', 'read the portfolio of davi', 200],
  ['lia', 'read the portfolio of davi', 404],
  ['davi', 'write a post', 403],
  ['davi', 'replace a post', 403],
  ['davi', 'change a post', 403],
  ['davi', 'delete a post', 403],
  ['rosa', 'change a post', 200],
  ['dalva', 'change a post', 404],
  ['lia', 'comment in the 6º A', 200],
  ['lia', 'comment in the 6º B', 404],
  ['rosa', 'comment in the 6º B', 200],
  ['lia', 'see what helped the 6º A', 200],
  ['bia', 'see what helped the 6º A', 404],
  ['bia', 'say what helped in the 6º A', 404],
  ['davi', 'read the results of davi', 200],
  ['lia', 'read the results of davi', 404],
  ['caio', 'join a class', 403],
] as const)('answers %s, who wants to %s, with %i', async (username, what, status) => {
  const { school, calls } = await open();
  const [method, path, body] = calls[what];
  const { token } = await school.as(username);
  const headers = { Authorization: `Bearer ${token.access_token}` };
  expect((await school.call(method, `/platform${path}`, { headers, body })).status).toBe(status);
});

it('tells students neither the families of others nor what others answered in a chapter', async () => {
  const school = openSchool();
  const chapter = school.state.chapterAnswers.find((one) => one.is_final)?.chapter_id;
  const seen = async (username: string) => {
    const person = await school.as(username);
    const members = (await person.post('/members/search', { filters: {} })).body;
    const answers = (await person.get(`/chapter-answers/${chapter}/all-i-have-access?include_other_orgs=true`)).body;
    return [
      members.some((one: { family_contacts: object[] }) => one.family_contacts.length > 0),
      answers.some((one: { member_id: string }) => one.member_id !== person.id),
    ];
  };
  expect([await seen('caio'), await seen('bia')]).toEqual([
    [true, true],
    [false, false],
  ]);
});
