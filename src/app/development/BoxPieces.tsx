import { View } from 'react-native';
import { Provider } from 'react-redux';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { modifyCellsInPlace } from '@/model/adapters/cellPreparation';
import { ContentBoxTypes } from '@/model/chapters/contentBoxTypes';
import { ContentBox } from '@/model/models/ContentBox';
import { BoxRenderer } from '@/ui/pages/BoxRenderer';
import { createExerciseStore, exercises } from './ExerciseSamples';
import { StyledText } from './Piece';

const picture = `data:image/svg+xml,${encodeURIComponent(
  '<svg xmlns="http://www.w3.org/2000/svg" width="600" height="300"><rect width="100%" height="100%" fill="#9cd"/></svg>',
)}`;
const cells = modifyCellsInPlace(
  [
    { type: 'H1HeaderCell', content: '<p>Movimentos da população</p>' },
    { type: 'TitleCell', content: 'Chuva &amp; sol' },
    { type: 'TextCell', content: '<p>A água dos rios chega ao mar, o sol a aquece, e ela sobe como vapor.</p>' },
    { type: 'H3HeaderCell', content: 'Evaporação' },
    { type: 'BulletListCell', items: ['<p>Oceanos</p>', '<p>Rios, lagos e lençóis freáticos</p>'] },
    { type: 'ImageCell', uri: picture, subtitle: 'A <i>água</i> cai', source: 'Acervo' },
    { type: 'ExerciseCell', exercise: exercises.choice },
  ].map((cell, index) => ({ id: String(index), ...cell })),
);
const boxes = Object.values(ContentBoxTypes).map((type) => ContentBox.load({ id: type, type, cells }));
const store = createExerciseStore();

/** Every kind of box of a textbook, each with the same cells. */
export const BoxPieces = ({ fontScale }: { fontScale: number }) => (
  <Provider store={store}>
    {boxes.map((box) => (
      <View key={box.type} style={styles.box} testID={`piece-${box.type}`}>
        <StyledText style={styles.type}>{box.type}</StyledText>
        <BoxRenderer
          box={box}
          look={{ scale: fontScale, primaryColor: colors.FOREST_GREEN, secondaryColor: colors.BLUE_TWO }}
        />
      </View>
    ))}
  </Provider>
);

const styles = styleSheet.create({
  // As wide as the screen, as on a page.
  box: { backgroundColor: colors.NEUTRAL_LIGHTEST, marginHorizontal: -16, overflow: 'hidden', paddingBottom: 40 },
  type: { color: colors.NEUTRAL_DARK, fontSize: 12, padding: 8 },
});
