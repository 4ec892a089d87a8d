/*
 * Draws one box for each content box type, filled with the same prepared cells, so that
 * differences come from the type alone. Two stores with the same signed-in teacher but different
 * feature flags surround the two lists. The second list repeats just the boxes that have a
 * tooltip, under the other flag.
 */
import { View } from 'react-native';
import { Provider } from 'react-redux';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { modifyCellsInPlace } from '@/model/adapters/cellPreparation';
import { ContentBoxTypes } from '@/model/chapters/contentBoxTypes';
import { ContentBox } from '@/model/models/ContentBox';
import { User } from '@/model/models/User';
import { getBoxRow } from '@/ui/boxes/boxTable';
import { BoxRenderer } from '@/ui/pages/BoxRenderer';
import { createExerciseStore, exercises } from './ExerciseSamples';
import { StyledText } from './Piece';

const picture = `data:image/svg+xml,${encodeURIComponent(
  '<svg xmlns="http://www.w3.org/2000/svg" width="600" height="300"><rect width="100%" height="100%" fill="#9cd"/></svg>',
)}`;
/**
 * Prepares the raw cells once, and the boxes then share the result. The ids '0' to '5' come from
 * the position; as the cell is spread after it, an id of its own would win.
 */
const cells = modifyCellsInPlace(
  [
    { type: 'TitleCell', content: 'Chuva &amp; sol' },
    { type: 'TextCell', content: '<p>A água dos rios chega ao mar, o sol a aquece, e ela sobe como vapor.</p>' },
    { type: 'H3HeaderCell', content: 'Evaporação' },
    { type: 'BulletListCell', items: ['<p>Oceanos</p>', '<p>Rios, lagos e lençóis freáticos</p>'] },
    { type: 'ImageCell', uri: picture, subtitle: 'A <i>água</i> cai', source: 'Acervo' },
    { type: 'ExerciseCell', exercise: exercises.choice },
  ].map((cell, index) => ({ id: String(index), ...cell })),
);
/**
 * Only for section titles, which get this heading before the 6 shared cells, 7 in all. Its id 'h1'
 * cannot clash with the numeric ones.
 */
const heading = modifyCellsInPlace([{ id: 'h1', type: 'H1HeaderCell', content: '<p>Movimentos da população</p>' }]);
const boxes = Object.values(ContentBoxTypes).map((type) =>
  ContentBox.load({ id: type, type, cells: type === 'section_title' ? [...heading, ...cells] : cells }),
);

const teacher = User.load({ membershipId: 'caio', name: 'Caio Prado', roles: ['teacher'] });
/**
 * Makes a new store on each call, so the two flags never meet in one. The features are keyed by
 * membership id, and 'caio' must match that of `teacher`.
 */
function createTeacherStore(feature: string) {
  const store = createExerciseStore();
  store.dispatch({ type: 'LOGIN_SUCCESS', data: teacher });
  store.dispatch({ type: 'FEATURES_RECEIVED', featuresByMembershipId: { caio: [{ name: feature }] } });
  return store;
}
const demo = createTeacherStore('tooltips-que-explicam-uso-dos-boxes-para-profs');
const production = createTeacherStore('production-lecture-sections-explanation-tooltips');
/**
 * Without cells, as only the tip matters in this round. The longer id keeps the caption and test
 * id apart from those of the first list.
 */
const explained = boxes
  .filter((box) => getBoxRow(box).tooltip)
  .map(({ type }) => ContentBox.load({ id: `${type}, em produção`, type, cells: [] }));

/**
 * Every kind of box of a textbook, with the same cells. Boxes with a tip for teachers come twice, since each of two
 * feature flags gives the tip another text.
 */
export const BoxPieces = ({ fontScale }: { fontScale: number }) => (
  <>
    <Provider store={demo}>
      <Boxes boxes={boxes} scale={fontScale} />
    </Provider>
    <Provider store={production}>
      <Boxes boxes={explained} scale={fontScale} />
    </Provider>
  </>
);

/**
 * The id of a box is its React key, its caption and the end of its test id, so ids must not
 * repeat.
 */
const Boxes = (props: { boxes: ContentBox[]; scale: number }) =>
  props.boxes.map((box) => (
    <View key={box.id} style={styles.box} testID={`piece-${box.id}`}>
      <StyledText style={styles.type}>{box.id}</StyledText>
      <BoxRenderer
        box={box}
        look={{ scale: props.scale, primaryColor: colors.FOREST_GREEN, secondaryColor: colors.BLUE_TWO }}
      />
    </View>
  ));

const styles = styleSheet.create({
  // Boxes are as wide as the screen, as on a page.
  box: { backgroundColor: colors.NEUTRAL_LIGHTEST, marginHorizontal: -16, overflow: 'hidden', paddingBottom: 40 },
  type: { color: colors.NEUTRAL_DARK, fontSize: 12, padding: 8 },
});
