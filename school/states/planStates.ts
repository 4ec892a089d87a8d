import { sumBy } from 'es-toolkit';

import { plannedWeeks } from '../constants';
import type { School } from '../http';
import { suggestionId, suggestionOf } from '../rules/suggestions';
import type { ChapterPlan, Syllabus } from '../wire/syllabi';
import { chapterName, type Place, type States, statesOf, usernameOf } from './sample';

type Planned = ChapterPlan & {
  year: string;
  base: string | null;
  suggested: string[];
  progress: 'novo' | 'aberto' | 'concluído';
};

const plansOf = ({ periods }: Pick<Syllabus, 'periods'>) => periods.flatMap((period) => period.chapter_plans);

/** Each planned chapter with the years that its authors suggest it for. */
const listPlans = (school: School): (Planned & Place)[] =>
  school.state.syllabi.flatMap((syllabus) => {
    const book = school.books.find((one) => one.id === syllabus.collection_id);
    const years = book ? Object.entries(suggestionOf(book).chapter_durations_by_school_year_id) : [];
    return plansOf(syllabus).map((plan) => {
      const progress = school.state.chapterProgress.find(
        (one) => one.syllabus_id === syllabus.id && one.chapter_id === plan.chapter_id,
      );
      return {
        ...plan,
        who: usernameOf(school, syllabus.teachers_membership_ids[0] ?? ''),
        where: `${syllabus.display_name}: ${chapterName(school, plan.chapter_id)}`,
        year: syllabus.school_year_id,
        base: syllabus.base_suggestion_id,
        suggested: years.filter(([, list]) => list.some((one) => one.chapter_id === plan.chapter_id)).map(([id]) => id),
        progress: progress ? (progress.check_out_date ? 'concluído' : 'aberto') : 'novo',
      };
    });
  });

const syllabi = (rule: (syllabus: School['state']['syllabi'][number], school: School) => boolean) => (school: School) =>
  school.state.syllabi
    .filter((syllabus) => rule(syllabus, school))
    .map((syllabus) => ({
      who: usernameOf(school, syllabus.teachers_membership_ids[0] ?? ''),
      where: syllabus.display_name,
    }));

export const planStates: States = {
  ...statesOf(listPlans, {
    'capítulo sugerido para o ano': ({ suggested, year, base }) => base !== null && suggested.includes(year),
    'capítulo sugerido para outro ano': ({ suggested, year, base }) =>
      base !== null && suggested.length > 0 && !suggested.includes(year),
    'capítulo opcional': ({ suggested, base }) => base !== null && suggested.length === 0,
    'capítulo em andamento': ({ progress }) => progress === 'aberto',
    'capítulo concluído': ({ progress }) => progress === 'concluído',
    'capítulo não iniciado': ({ progress }) => progress === 'novo',
    'capítulo sem número de aulas': ({ duration }) => duration === null,
  }),
  'três períodos e doze capítulos': syllabi(
    (syllabus) => syllabus.periods.length === 3 && plansOf(syllabus).length === 12,
  ),
  'mais aulas do que as semanas do ano dão': syllabi(
    (syllabus) => sumBy(plansOf(syllabus), ({ duration }) => duration ?? 0) > plannedWeeks * syllabus.weekly_classes,
  ),
  'planejamento vazio': syllabi((syllabus) => syllabus.periods.length > 0 && plansOf(syllabus).length === 0),
  'planejamento sem sugestão': syllabi(({ base_suggestion_id }) => base_suggestion_id === null),
  'conteúdo programático': syllabi(({ base_suggestion_id }, { books }) =>
    books.some((book) => book.program && suggestionId(book) === base_suggestion_id),
  ),
};
