import dayjs from 'dayjs';

import type { School } from '../http';
import { weekReports } from '../rules/studyGuide';
import type { ChapterAnswer, StoredStudyPlan } from '../state/state';
import type { ExtraContent, PortfolioPost } from '../wire/materials';
import type { StudyGuideReport, StudyPlanActivity } from '../wire/studyGuide';
import { chapterName, type Place, type States, statesOf, usernameOf } from './sample';

type Material = ExtraContent & { comments: number; deletedComments: number };

const listMaterials = (school: School): (Material & Place)[] =>
  school.state.extraContents.flatMap((material) => {
    const comments = school.state.comments.filter(
      (one) => one.resource_thread_scope_id === material.resource_thread_scope_id,
    );
    const readers = school.state.memberships.filter(
      (one) =>
        one.roles.includes('student') && one.student_group_ids.some((id) => material.student_group_ids.includes(id)),
    );
    return readers.map(({ id }) => ({
      ...material,
      who: usernameOf(school, id),
      where: material.title,
      comments: comments.length,
      deletedComments: comments.filter((one) => one.deleted).length,
    }));
  });

const materials: States = statesOf(listMaterials, {
  'aviso para a turma': ({ chapter_id }) => chapter_id === null,
  'material de um capítulo': ({ chapter_id }) => chapter_id !== null,
  'dois anexos, um documento e um arquivo do Drive': ({ attachments }) =>
    attachments
      .map(({ type }) => type)
      .sort()
      .join() === 'document,google_drive_file',
  'conversa de sete comentários, um deles apagado': ({ comments, deletedComments }) =>
    comments === 7 && deletedComments === 1,
  'os quatro tipos de anexo': ({ attachments }) => new Set(attachments.map(({ type }) => type)).size === 4,
  'editado depois': ({ created_at, updated_at }) => updated_at > created_at,
  'ainda não visto por ninguém': ({ viewers_membership_ids }) => viewers_membership_ids.length === 0,
});

type Shared = ChapterAnswer & { organization: string | undefined };

/** What teachers answered in the chapters that are made for them. */
const listAnswers = (school: School): (Shared & Place)[] => {
  const chapters = school.books.filter((book) => book.isForTeachers).flatMap((book) => book.chapters);
  return school.state.chapterAnswers
    .filter((answer) => chapters.some(({ chapter }) => chapter.id === answer.chapter_id))
    .map((answer) => ({
      ...answer,
      who: usernameOf(school, answer.member_id),
      where: chapterName(school, answer.chapter_id),
      organization: school.state.memberships.find((one) => one.id === answer.member_id)?.organization_id,
    }));
};

const answers: States = statesOf(listAnswers, {
  ...Object.fromEntries(
    Object.entries({ uri: 'com um link', image: 'com uma foto', google_drive_file: 'com um arquivo do Drive' }).map(
      ([type, name]) => [name, ({ attachments }: Shared) => attachments.some((one) => one.type === type)],
    ),
  ),
  'sem autoria': ({ organization }) => organization === undefined,
});

const stepKinds = 8;

const reportsOf = (school: School, memberId: string): StudyGuideReport[] => {
  const membership = school.state.memberships.find((one) => one.id === memberId);
  const user = school.state.users.find((one) => one.id === membership?.user_id);
  return membership && user ? weekReports(school, { user, membership, roles: membership.roles }, () => true) : [];
};

const students = (rule: (week: StudyGuideReport) => boolean) => (school: School) =>
  school.state.memberships
    .filter((one) => one.roles.includes('student'))
    .flatMap(({ id }) =>
      reportsOf(school, id)
        .filter(rule)
        .map((week) => ({ who: usernameOf(school, id), where: `semana de ${week.week_start_date}` })),
    );

const isOnOlderPage = ({ books }: School, { card_id, chapter_id }: StudyPlanActivity) =>
  Boolean(card_id) &&
  books.some(({ chapters }) =>
    chapters.some(({ chapter }) => chapter.id === chapter_id && !chapter.card_divisions.length),
  );

const plans =
  (rule: (steps: StudyPlanActivity[], school: School, plan: StoredStudyPlan) => boolean) => (school: School) =>
    school.state.studyPlans
      .filter((plan) => rule(Object.values(plan.activities_by_week_day).flat(), school, plan))
      .map((plan) => ({ who: usernameOf(school, plan.membership_id), where: `semana de ${plan.start_date}` }));

const weeks: States = {
  'plano com os oito tipos de passo': plans((steps) => new Set(steps.map((step) => step.type)).size === stepKinds),
  'passo com três filmes': plans((steps) => steps.some((step) => step.video_options.length === 3)),
  'passo que pede um desenho': plans((steps, { exercises }) =>
    steps
      .flatMap((step) => step.exercise_ids)
      .some((id) => exercises.get(id)?.questions.some((question) => question.type === 'Drawing')),
  ),
  'passo em uma página de um capítulo antigo': plans((steps, school) =>
    steps.some((step) => isOnOlderPage(school, step)),
  ),
  'plano da semana mais nova, com um dia livre': plans((_, school, plan) => {
    const { activities_by_week_day: days, end_date, membership_id } = plan;
    const isNewest = reportsOf(school, membership_id)[0]?.week_end_date === end_date;
    return isNewest && Object.values(days).some((steps) => !steps.length);
  }),
  'semana sem notas, que não deixa fazer um plano': students((week) => !week.is_possible_to_create_study_plan),
  'semana que foi mal': students((week) => week.weekly_grade_average.level === 'low'),
};

const photosIn = ({ attachments }: PortfolioPost) => attachments.filter(({ type }) => type === 'image').length;

const posts: States = statesOf<PortfolioPost & { daysAgo: number }>(
  (school) =>
    school.state.portfolioPosts.flatMap((post) =>
      post.student_membership_ids.map((id) => ({
        ...post,
        who: usernameOf(school, id),
        where: post.title,
        daysAgo: dayjs(school.now()).diff(post.happened_at, 'day'),
      })),
    ),
  {
    'sem foto': (post) => photosIn(post) === 0,
    'com uma foto': (post) => photosIn(post) === 1,
    'com duas fotos': (post) => photosIn(post) === 2,
    'com cinco fotos': (post) => photosIn(post) === 5,
    'com um documento': ({ attachments }) => attachments.some(({ type }) => type === 'document'),
    'de mais de um ano atrás': ({ daysAgo }) => daysAgo > 366,
  },
);

export const lifeStates = {
  Materiais: materials,
  'Respostas entre professores': answers,
  Portfólio: posts,
  'Plano de estudos': weeks,
};
