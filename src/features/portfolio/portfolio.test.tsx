import '@/actions/testing/pretendAll';
import { find } from '@/actions/testing/openAs';
import { openLine } from '@/actions/testing/openLine';
import { openDevice } from '@/app/testing/openDevice';

const line = openLine();
const { state } = line.school;
const given = structuredClone(state.portfolioPosts);
beforeEach(() => {
  state.portfolioPosts = structuredClone(given);
});

const nicoId = find(given, { title: 'O varal da turma' }).student_membership_ids[0] ?? '';
const openTab = () => openDevice(line, 'nico');
const openPost = (username: string, portfolioPostId: string) =>
  openDevice(line, username, {
    screen: 'StudentPortfolioPostOverview',
    props: { isUserTeacherOrCoordinator: username !== 'nico', portfolioPostId, studentMembershipId: nicoId },
  });

test('months carry their year once a post is older than this one, and a document keeps its post out', async () => {
  line.takeReceived();
  const nico = await openTab();
  expect(nico.look()).toMatch(/^Maio de 2026 .*O varal da turma .*\+ 1 foto .*Carrinho de caixa de suco/);
  const asked = line.takeReceived().filter(({ path }) => path.startsWith('/portfolio_posts'));
  const syllabusId = find(state.syllabi, { display_name: 'Ciências 5º ano' }).id;
  expect(asked.map(({ body }) => JSON.parse(body).syllabus_ids.includes(syllabusId))).toEqual([true]);

  state.portfolioPosts = state.portfolioPosts.filter(({ title }) => /feijão|Tinta/.test(title));
  const later = await openTab();
  expect(later.look()).toMatch(/^Abril \| \+ 4 fotos \| O diário do feijão/);
  expect(later.sees('Tinta feita de terra')).toBe(false);

  state.portfolioPosts = [];
  const empty = await openTab();
  expect(empty.sees('O portfólio de Nico Bastos Amaral ainda está vazio')).toBe(true);
});

test('a post opens from its card, and one that is gone can be closed', async () => {
  const nico = await openTab();
  await nico.press('Acessar publicação: O varal da turma');
  expect(nico.sees('Componente curricular: Ciências 5º ano.')).toBe(true);
  await nico.press('Voltar à tela anterior');
  expect(nico.sees('Componente curricular: Ciências 5º ano.')).toBe(false);

  const late = await openPost('nico', 'gone');
  expect(late.sees('Aconteceu um erro inesperado')).toBe(true);
  expect(await late.leave()).toBe(true);
});

test('a teacher sees whose portfolio it is and whom a post is about, and is sent to a computer to write', async () => {
  const celia = await openDevice(line, 'celia', {
    screen: 'StudentPortfolioPostIndex',
    props: { studentMembershipId: nicoId },
  });
  expect(celia.sees('Portfólio de Nico Bastos Amaral - Turma 5º A')).toBe(true);
  expect(celia.look()).toMatch(/O varal da turma \| 1 estudante .*Editado por Célia/);
  await celia.press('Criar nova publicação para Nico Bastos Amaral');
  expect(celia.sees(/publicar no portfólio/)).toBe(true);
  await celia.press('Voltar');
  await celia.press('Acessar publicação: O varal da turma');
  await celia.press('Ver 1 estudante');
  expect(celia.look()).toMatch(/1 estudante na publicação .*Nico Bastos Amaral/);
});

test('odd posts are drawn', async () => {
  const one = find(state.portfolioPosts, { title: 'Carrinho de caixa de suco' });
  const odd: object[] = [
    { title: null, description: null },
    { attachments: null },
    { attachments: [{ type: 'image' }] },
    { attachments: [{ type: 'hologram' }] },
    { happened_at: null },
    { happened_at: 'ontem', created_at: null },
    { sender_membership_id: 'gone' },
    { sender_membership_id: null, last_updater_membership_id: null },
    { syllabus_ids: [...one.syllabus_ids, 'gone'], visible_for_roles: ['student', 'parent'] },
    { description: 'a'.repeat(10_000) },
  ];
  for (const [index, fields] of odd.entries()) {
    state.portfolioPosts = [{ ...one, id: `odd${index}`, ...fields } as never, one];
    const nico = await openPost('nico', `odd${index}`);
    expect(await nico.leave()).toBe(true);
    const tab = await openTab();
    expect(tab.sees('Carrinho de caixa de suco')).toBe(true);
  }
});
