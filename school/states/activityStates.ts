import { groupBy, mapValues } from 'es-toolkit';

import { secondsUntil } from '../dates';
import type { School } from '../http';
import type { Participation, WrittenActivity } from '../wire/activities';
import { type Given, listGiven } from './givenActivities';
import { type Place, type States, statesOf, usernameOf } from './sample';

const isOpen = (type: WrittenActivity['type'], how: Participation) => (given: Given) =>
  given.activity.type === type && given.time === 'aberta' && given.how === how;
const isOver = (type: WrittenActivity['type'], how: Participation) => (given: Given) =>
  given.activity.type === type && given.time === 'encerrada' && given.how === how;
const isToCome = (type: WrittenActivity['type']) => (given: Given) =>
  given.activity.type === type && given.time === 'depois';
const isReport = (given: Given) => given.time === 'encerrada' && given.how === 'delivered';
const isFullyGraded = ({ scoring }: Given) =>
  scoring.question_count > 0 && scoring.graded_question_count === scoring.question_count;
const hasPoints = ({ activity }: Given) => activity.points_by_question_id !== null;

const doing: States = statesOf(listGiven, {
  'tarefa para fazer': isOpen('homework', 'hasnt_started'),
  'tarefa começada': isOpen('homework', 'has_started'),
  'tarefa entregue e ainda aberta': isOpen('homework', 'delivered'),
  'tarefa que ainda não começou': isToCome('homework'),
  'tarefa encerrada e entregue': isOver('homework', 'delivered'),
  'tarefa encerrada, nunca entregue': isOver('homework', 'not_delivered'),
  'tarefa para a aula': (given) => given.time === 'aberta' && given.activity.intended_situation === 'classroom',
  'tarefa só para alguns': ({ activity }) => !activity.was_assigned_to_whole_class,
  'prova que ainda não começou': isToCome('exam'),
  'prova para fazer': isOpen('exam', 'hasnt_started'),
  'prova que acaba em dez minutos': (given) =>
    isOpen('exam', 'hasnt_started')(given) && given.secondsLeft !== null && given.secondsLeft <= 600,
  'prova embaralhada, com uma questão em duas partes': ({ activity, exercises, time }) =>
    time === 'aberta' && activity.shuffle_exercises && exercises.some(({ questions }) => questions.length > 1),
  'prova entregue': isOver('exam', 'delivered'),
  'prova em que o tempo acabou': (given) => isOver('exam', 'forced_delivery')(given) && !given.endedByTeacher,
  'prova que o professor encerrou antes': (given) => isOver('exam', 'forced_delivery')(given) && given.endedByTeacher,
  'prova perdida': isOver('exam', 'not_delivered'),
  ...Object.fromEntries(
    ['blank', 'hands-on', 'research', 'directed-study'].map((kind) => [
      `trabalho do tipo "${kind}"`,
      ({ activity, time }: Given) => time === 'aberta' && activity.assignment_type === kind,
    ]),
  ),
  'instruções longas, com três anexos': ({ activity }) =>
    (activity.instructions ?? '').length > 500 && activity.attachments.length === 3,
  'resposta em texto': ({ answers }) => answers.some((answer) => answer.text_answer),
  'resposta em foto': ({ answers }) => answers.some((answer) => answer.photo_uris.length),
  'foto de um caderno deitado': ({ answers }) =>
    answers.some((answer) => answer.photo_uris.some((address) => address.includes('barra-do-davi'))),
  'resposta dissertativa com arquivos do Drive, aberta': ({ activity, time }) =>
    time === 'aberta' && Object.values(activity.answer_kind_by_exercise_id).includes('google_drive_file'),
  'questão de escolha sem resolução': ({ exercises, time }) =>
    time === 'aberta' &&
    exercises.some(({ questions }) => questions.some((one) => one.choices && !one.solution.length)),
  'questão escrita pelo professor': ({ exercises }) => exercises.some((exercise) => exercise.is_authorial),
  'página recomendada por quatro colegas': ({ recommending, time }) => time === 'aberta' && recommending >= 4,
});

const reading: States = statesOf(listGiven, {
  'prova com pontos e acesso total, toda corrigida': (given) =>
    isReport(given) &&
    isFullyGraded(given) &&
    hasPoints(given) &&
    given.activity.type === 'exam' &&
    given.activity.access_configuration === 'full_access',
  'prova corrigida pela metade': (given) =>
    isReport(given) &&
    given.activity.type === 'exam' &&
    !isFullyGraded(given) &&
    given.scoring.graded_question_count > 0,
  'prova sem pontos': (given) => isReport(given) && given.activity.type === 'exam' && !hasPoints(given),
  ...Object.fromEntries(
    ['no_access', 'answers_only', 'answers_and_solutions', 'full_access'].map((access) => [
      `encerrada com acesso "${access}"`,
      (given: Given) => isReport(given) && given.activity.access_configuration === access,
    ]),
  ),
  'sem nenhuma correção': (given) => isReport(given) && given.scoring.graded_question_count === 0,
  'só pela participação': (given) => isReport(given) && given.activity.is_graded === false,
  'sem título, sobre dois capítulos': ({ activity }) => !activity.title && activity.chapter_ids.length > 1,
  'do ano passado': ({ isOfEarlierYear }) => isOfEarlierYear,
  'nota máxima': (given) =>
    isReport(given) &&
    isFullyGraded(given) &&
    given.scoring.student_homework_grade_sum === given.scoring.max_grade_given_graded_questions,
  'comentário sem nota': ({ feedbacks }) => feedbacks.some((one) => one.comment && !one.grade),
  'nota sem comentário': ({ feedbacks }) => feedbacks.some((one) => one.grade && !one.comment),
});

const isOf = (type: WrittenActivity['type'], isDraft: boolean) => (activity: WrittenActivity) =>
  activity.type === type && activity.is_draft === isDraft;

/** The months in which homework of one class and subject has ended, by "class syllabus". */
const monthsOfClasses = ({ state, now }: School): Record<string, Set<string>> => {
  const ended = state.activities.filter(
    (one) => isOf('homework', false)(one) && secondsUntil(one.end_date, now()) === 0,
  );
  const byClass = groupBy(ended, ({ syllabus_id, tag_ids }) => `${syllabus_id} ${tag_ids.join()}`);
  return mapValues(byClass, (given) => new Set(given.map(({ end_date }) => end_date?.slice(0, 7) ?? '')));
};

/** What teachers have to do with activities. */
const teaching: States = {
  rascunho: (school) => written(school, (activity) => activity.is_draft),
  'rascunho que ainda não é para casa nem para a aula': (school) =>
    written(school, (activity) => activity.is_draft && activity.intended_situation === null),
  'rascunho de prova': (school) => written(school, isOf('exam', true)),
  'rascunho de trabalho': (school) => written(school, isOf('assignment', true)),
  'para a aula, ainda não começou': (school) =>
    written(school, (activity) => {
      const isToCome = Boolean(secondsUntil(activity.start_date, school.now()));
      return isToCome && activity.type === 'homework' && activity.intended_situation === 'classroom';
    }),
  'sobre três capítulos': (school) => written(school, ({ chapter_ids }) => chapter_ids.length === 3),
  'de um capítulo fora do planejamento': (school) =>
    written(school, ({ chapter_ids, syllabus_id }) => {
      const syllabus = school.state.syllabi.find((one) => one.id === syllabus_id);
      const planned = syllabus?.periods.flatMap((period) => period.chapter_plans.map((plan) => plan.chapter_id)) ?? [];
      return chapter_ids.some((id) => !planned.includes(id));
    }),
  'turma só pelas etiquetas': (school) =>
    written(school, ({ student_group_id, tag_ids }) => !student_group_id && tag_ids.length > 0),
  'da própria coordenação': (school) =>
    written(school, ({ author_id }) => {
      const author = school.state.memberships.find((one) => one.id === author_id);
      return author?.roles.join() === 'coordinator';
    }),
  'encerrada, com respostas em texto, em foto e no Drive': (school) =>
    written(school, (activity) => {
      const kinds = Object.values(activity.answer_kind_by_exercise_id);
      return new Set(kinds).size === 3 && secondsUntil(activity.end_date, school.now()) === 0;
    }),
  'tarefas encerradas em cinco meses': (school) =>
    written(school, ({ syllabus_id, tag_ids }) => {
      const months = monthsOfClasses(school)[`${syllabus_id} ${tag_ids.join()}`];
      return months !== undefined && months.size >= 5;
    }),
  'prova impressa': (school) => written(school, (activity) => Boolean(activity.google_drive_uri)),
  'correção que ainda não foi devolvida': (school) =>
    written(school, ({ id }) => school.state.feedbacks.some((one) => one.activity_id === id && !one.published)),
  'questão dissertativa para corrigir': (school) =>
    written(school, ({ id }) =>
      school.state.answers.some(
        (answer) =>
          answer.activity_id === id &&
          answer.is_final &&
          !answer.choice_id &&
          !school.state.feedbacks.some(
            (one) => one.student_id === answer.member_id && one.question_id === answer.question_id,
          ),
      ),
    ),
};

function written(school: School, rule: (activity: WrittenActivity) => boolean): Place[] {
  return school.state.activities
    .filter(rule)
    .map((activity) => ({ who: usernameOf(school, activity.author_id), where: activity.title }));
}

export const activityStates = { 'Fazer atividades': doing, 'Ler o resultado': reading, 'Dar aula': teaching };
