import '@/actions/testing/pretendAll';
import { openLine } from '@/actions/testing/openLine';
import { requireRecord } from '@/common/invariant';
import { Chapter } from '@/model/models/Chapter';
import { openWizard } from './testing/openWizard';

afterEach(() => jest.restoreAllMocks());

type School = ReturnType<typeof openLine>['school'];

const findClass = ({ state }: School, name: string) =>
  requireRecord(
    state.studentGroups.find((one) => one.name === name),
    `There is no class ${name}`,
  );

type Exercises = Chapter['exclusiveExercises'];

/** Changes the questions that chapters offer. */
const offer = (change: (exercises: Exercises, chapter: Chapter) => Exercises) => () => {
  const { availableExercises } = Chapter.prototype;
  jest.spyOn(Chapter.prototype, 'availableExercises').mockImplementation(function (this: Chapter) {
    return change(availableExercises.call(this), this);
  });
};

interface Odd {
  name: string;
  prepare?(school: School): unknown;
  draft?: object;
  /** What the wizard shows first. */
  sees: string | RegExp;
  /** The classes that get the homework; absent where it can't be given. */
  to?: string[];
}

test.each<Odd>([
  { name: 'a chapter without questions', prepare: offer(() => []), sees: /ainda não tem questões/ },
  {
    name: 'a chapter without a subject',
    prepare: offer((all, chapter) => {
      Object.assign(chapter, { subject: null });
      return all;
    }),
    sees: 'Questões (0 selecionada)',
    to: ['6º A', '6º C'],
  },
  {
    name: 'a question that is listed twice',
    prepare: offer((all) => [...all, ...all]),
    sees: 'Questões (0 selecionada)',
    to: ['6º A', '6º C'],
  },
  {
    name: 'a class that was deleted',
    prepare: (school) =>
      school.state.studentGroups.splice(school.state.studentGroups.indexOf(findClass(school, '6º B')), 1),
    sees: 'Questões (0 selecionada)',
    to: ['6º A', '6º C'],
  },
  {
    name: 'a class without tags',
    prepare: (school) => Object.assign(findClass(school, '6º C'), { tag_ids: [] }),
    sees: 'Questões (0 selecionada)',
    to: ['6º A', '6º C'],
  },
  {
    name: 'a class without students',
    prepare: (school) => Object.assign(findClass(school, '6º D'), { name: '6º C' }),
    sees: 'Questões (0 selecionada)',
    to: ['6º A', '6º C'],
  },
  {
    name: 'a draft whose question has left',
    draft: { exercise_ids: ['gone'], answer_kind_by_exercise_id: { gone: 'text' } },
    sees: 'Questões (1 selecionada)',
    to: ['6º A', '6º C'],
  },
  {
    name: 'a draft that names no answer kinds',
    draft: { answer_kind_by_exercise_id: null },
    sees: 'Questões (2 selecionadas)',
    to: ['6º A', '6º C'],
  },
  {
    name: 'a draft with an answer kind from a newer app',
    draft: { answer_kind_by_exercise_id: { '7dc859da677d248653e741b2': 'film' } },
    sees: 'Questões (2 selecionadas)',
    to: ['6º A', '6º C'],
  },
  { name: 'a draft for a place from a newer app', draft: { intended_situation: 'lab' }, sees: 'Turmas' },
  {
    name: 'a teacher without a school year',
    prepare: ({ state }) => state.syllabi.splice(0),
    sees: 'Aconteceu um erro inesperado',
  },
])('$name holds nobody up, and can be left', async ({ prepare, draft, sees, to }) => {
  const line = openLine();
  prepare?.(line.school);
  const caio = await openWizard({ line, draft });
  expect(caio.sees(sees)).toBe(true);
  if (to) {
    if (!draft) await caio.tick(1, 2);
    if (caio.sees('FOTO')) await caio.press('FOTO');
    if (caio.sees('SALVAR')) await caio.press('SALVAR');
    await caio.toClasses('Em casa');
    await caio.schedule('6º A', '6º C');
    await caio.press('CONTINUAR');
    await caio.press('Concluir criação');
    expect(caio.held().map((one) => one.to)).toEqual(to);
  }
  expect(await caio.leave()).toBe(true);
});
