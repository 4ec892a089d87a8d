import { sumBy } from 'es-toolkit';

import type { BookChapter } from '../content/books';
import type { School } from '../http';
import { featuresOf } from '../rules/features';
import type { Cell, Exercise, Question } from '../wire/chapters';
import { type Place, type States, statesOf, usernameOf } from './sample';

type Found = BookChapter & { isForTeachers: boolean; json: string; boxes: string[]; cells: Cell[] };

const countParagraphs = ({ type, content }: Cell) =>
  type === 'TextCell' ? String(content).split('<p>').length - 1 : 0;

/** Each chapter once for every student whose class plans it. If none does, it is there for a teacher who searches. */
const listChapters = (school: School): (Found & Place)[] =>
  school.books.flatMap((book) =>
    book.chapters.flatMap((found) => {
      const { chapter } = found;
      const boxes = chapter.cards.flatMap((card) => card.boxes);
      const plans = school.state.syllabi.filter(({ periods }) =>
        periods.some((period) => period.chapter_plans.some((plan) => plan.chapter_id === chapter.id)),
      );
      const readers = plans.flatMap((plan) =>
        school.state.memberships.filter(
          (one) =>
            one.roles.includes('student') && one.student_group_ids.some((id) => plan.student_group_ids.includes(id)),
        ),
      );
      const everybody = [...new Set(readers.map(({ id }) => usernameOf(school, id)))];
      return (everybody.length ? everybody : ['caio']).map((who) => ({
        ...found,
        who,
        where: chapter.display_name,
        isForTeachers: book.isForTeachers,
        json: JSON.stringify(chapter),
        boxes: boxes.map((box) => box.type),
        cells: boxes.flatMap((box) => box.cells),
      }));
    }),
  );

const hasDivisions = ({ chapter }: BookChapter) => chapter.card_divisions.length > 0;
const isOfOlderFormat = ({ chapter }: BookChapter) => !chapter.card_divisions.length;
const kindsIn = ({ questions }: Exercise) => questions.map(({ type }) => type).join(' ');

/** A question to practise in a chapter of the older format. */
const practises = (rule: (exercise: Exercise) => boolean) => (found: Found) =>
  isOfOlderFormat(found) &&
  [...found.chapter.classroom_exercises, ...found.chapter.proposed_exercises, ...found.chapter.exam_exercises].some(
    rule,
  );

const asks = (rule: (question: Question) => boolean) => (found: Found) =>
  [...found.exercises.values()].some(({ questions }) => questions.some(rule));
const hasPicture = (cells: Cell[]) => cells.some((cell) => cell.type === 'ImageCell');

const books: States = statesOf(listChapters, {
  'capítulo com objetivos': hasDivisions,
  'capítulo do formato antigo, com habilidades e uma questão resolvida': (found) =>
    isOfOlderFormat(found) && found.chapter.bncc_skill_ids.length > 0 && found.boxes.includes('solved_exercise'),
  'capítulo dos Anos Iniciais': ({ json }) => json.includes('5faec1abf12dc4b3445297b8'),
  'vinte páginas': ({ chapter }) => chapter.cards.length >= 20,
  'uma página de quarenta parágrafos': ({ chapter }) =>
    chapter.cards.some(
      ({ boxes }) =>
        sumBy(
          boxes.flatMap((box) => box.cells),
          countParagraphs,
        ) >= 40,
    ),
  'planejado e ainda não publicado': ({ chapter, isForTeachers }) => !chapter.published && !isForTeachers,
  'texto de apoio': ({ chapter }) => chapter.support_text_url !== null,
  'vídeo que abre pelo endereço': ({ chapter }) => chapter.videos.some((video) => video.source === 'YouTube'),
  'vídeo em várias qualidades': ({ chapter }) => chapter.curated_videos.some((video) => video.links.length > 1),
  'missão, com exercícios e o que ensina': ({ chapter }) =>
    chapter.card_divisions.some((one) => one.exercise_ids.length && one.mission_learning_expectations.length),
  'sem capa': ({ chapter }) => chapter.thumbnail === null,
  'arquivo que chega cortado': ({ name }) => name === 'paginas-perdidas',
  'questões exclusivas': ({ chapter, isForTeachers }) => chapter.exclusive_exercises.length > 0 && !isForTeachers,
  'livro para professores, nos dois formatos': (found) => found.isForTeachers && isOfOlderFormat(found),
  'livro para professores, não publicado': ({ chapter, isForTeachers }) => isForTeachers && !chapter.published,
});

const pages: States = statesOf(listChapters, {
  'fórmula dentro da frase': ({ json }) => json.includes('data-vantel-katex'),
  'três sinais dentro da frase': ({ cells }) =>
    cells.some((cell) => String(cell.content).split('<img src="bundle').length > 3),
  'índice e expoente': ({ json }) => json.includes('<sub>') || json.includes('<sup>'),
  'link dentro da frase': ({ cells }) => cells.some((cell) => /\w <a href/.test(String(cell.content))),
  'tabela em HTML': ({ json }) => json.includes('<table'),
  'galeria de doze imagens': ({ cells }) =>
    cells.some((cell) => Array.isArray(cell.images) && cell.images.length >= 12),
  'filme em uma página': ({ cells }) => cells.some((cell) => cell.type === 'VideoCell'),
  'imagem no enunciado, na alternativa e na resolução': asks(
    ({ choices, solution }) => hasPicture(solution) && Boolean(choices?.some((choice) => hasPicture(choice.content))),
  ),
  'desenho sobre um fundo': asks((question) => Boolean(question.drawing_background_image)),
  'jogo só para professores': ({ cells }) => cells.some((cell) => cell.type === 'TeacherExclusiveKahootCell'),
  'dica só para professores': ({ boxes }) => boxes.includes('teacher_tip'),
  'caixa que os celulares não conhecem': ({ boxes }) => boxes.includes('extra_activity'),
});

const practice: States = {
  ...statesOf(listChapters, {
    'uma escolha': practises((one) => kindsIn(one) === 'MultipleChoice'),
    'duas escolhas em uma': practises((one) => kindsIn(one) === 'MultipleChoice MultipleChoice'),
    'uma dissertativa': practises((one) => kindsIn(one) === 'Essay'),
    'escolha e dissertativa': practises((one) => kindsIn(one) === 'MultipleChoice Essay'),
    'um desenho': practises((one) => kindsIn(one) === 'Drawing'),
    'uma questão com imagem': practises(
      (one) => one.questions.some(({ wording }) => hasPicture(wording)) || hasPicture(one.context),
    ),
  }),
  'disciplina sem prática': (school) =>
    listChapters(school).filter(({ chapter, isForTeachers }) => {
      const [someone] = school.state.memberships;
      const allowed = someone && featuresOf(school, someone).find((one) => one.name === 'chapter-exercises-practice');
      return (
        !isForTeachers && !chapter.classifications.subjects.some((id) => allowed?.flags?.subject_ids?.includes(id))
      );
    }),
  'nova edição anunciada': (school) =>
    listChapters(school).filter(({ chapter }) => {
      const [someone] = school.state.memberships;
      const announced = someone && featuresOf(school, someone).find((one) => one.flags?.chapter_ids);
      return announced?.flags?.chapter_ids?.includes(chapter.id);
    }),
};

export const chapterStates = { Capítulos: books, 'Páginas e questões': pages, 'Praticar um capítulo': practice };
