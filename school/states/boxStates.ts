import type { School } from '../http';
import type { Box, Cell } from '../wire/chapters';
import { type Place, type States, statesOf } from './sample';

const listBoxes = (school: School): (Box & Place)[] =>
  school.books.flatMap((book) =>
    book.chapters.flatMap(({ chapter }) =>
      chapter.cards.flatMap((card) =>
        card.boxes.map((box) => ({
          ...box,
          who: 'caio',
          where: `${chapter.display_name}, ${card.title || 'Pratique'}`,
        })),
      ),
    ),
  );

const holds =
  (type: string, ...cellTypes: string[]) =>
  (box: Box) =>
    box.type === type && cellTypes.every((cellType) => box.cells.some((cell) => cell.type === cellType));
const isBesideText = ({ type, inline }: Cell) => type === 'ImageCell' && inline === true;

/** Boxes that draw some of their cells in a way of their own. */
export const boxStates: States = statesOf(listBoxes, {
  'retrato com crédito em um perfil': ({ type, cells }) =>
    type === 'profile' && cells.some((cell) => cell.type === 'ImageCell' && cell.source),
  'retrato com crédito em um perfil novo': ({ type, cells }) =>
    type === 'profile_v2' && cells.some((cell) => cell.type === 'ImageCell' && cell.source),
  'dicas com imagem': holds('tips', 'ImageCell'),
  'destaque com imagem': holds('highlight', 'ImageCell'),
  'anotação com imagem': holds('take_note', 'ImageCell'),
  'resumo com texto': holds('chapter_summary', 'TextCell'),
  'dica ao professor com lista, título e imagem': holds('teacher_tip', 'BulletListCell', 'H3HeaderCell', 'ImageCell'),
  'questão resolvida': holds('solved_exercise', 'ExerciseCell'),
  'mapa ao lado do texto, acima da questão': (box) =>
    holds('keep_an_eye_map_v2', 'TextCell', 'ExerciseCell')(box) && box.cells.some(isBesideText),
  'conexões com complemento e sem título': ({ type, title, name_complement }) =>
    type === 'connections_v2' && !title && name_complement !== null,
  'leitura de vários parágrafos': ({ type, cells }) =>
    type === 'complementary_reading' && JSON.stringify(cells).split('<p>').length > 4,
});
