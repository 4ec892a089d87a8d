import type { School } from '../http';
import { weekReports } from '../rules/studyGuide';
import type { ChapterAnswer } from '../state/state';
import type { ExtraContent } from '../wire/materials';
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

const weeks: States = {
  'plano com os oito tipos de passo': (school) =>
    school.state.studyPlans
      .filter((plan) => {
        const steps = Object.values(plan.activities_by_week_day).flat();
        return new Set(steps.map((step) => step.type)).size === stepKinds;
      })
      .map((plan) => ({ who: usernameOf(school, plan.membership_id), where: `semana de ${plan.start_date}` })),
  'semana que foi mal': (school) =>
    school.state.memberships
      .filter((one) => one.roles.includes('student'))
      .flatMap((membership) => {
        const user = school.state.users.find((one) => one.id === membership.user_id);
        const weeks = user ? weekReports(school, { user, membership, roles: membership.roles }, () => true) : [];
        return weeks
          .filter((week) => week.weekly_grade_average.level === 'low')
          .map((week) => ({ who: usernameOf(school, membership.id), where: `semana de ${week.week_start_date}` }));
      }),
  'portfólio com foto': (school) =>
    school.state.portfolioPosts.flatMap((post) =>
      post.student_membership_ids.map((id) => ({ who: usernameOf(school, id), where: post.title })),
    ),
};

export const lifeStates = { Materiais: materials, 'Respostas entre professores': answers, 'Plano de estudos': weeks };
