import { type StyleProp, Text, View, type ViewStyle } from 'react-native';
import { getPlainText } from '@/common/htmlUtils';
import { colors } from '@/common/styles/colors';
import { ScalableHtmlStyles, ScalableStyleSheet } from '@/common/styles/ScalableStyleSheet';
import type { Cell } from '@/model/records/chapter';
import { Platform } from '@/platform/Platform';
import type { CellLook, CellProps, CellTable } from '../cells/CellLook';
import { getSideMargin } from '../cells/sideMargin';
import { Cells } from '../cells/useCells';
import { type ExercisePart, type PartsGetter, usePartRef } from './usePartRef';

export interface ExerciseCellsProps extends Pick<CellLook, 'scale' | 'primaryColor' | 'secondaryColor'> {
  cells: readonly Cell[];
  refsGetter?: PartsGetter;
  /** Tells `refsGetter` which part of the exercise the view shows. Needed if `cells` also has cells of another part. */
  part?: ExercisePart;
  style?: StyleProp<ViewStyle>;
}

/** What a question asks, in the font of all exercises. */
export const Wording = ({ cells, refsGetter, part = cells, style, scale, ...inks }: ExerciseCellsProps) => (
  <View {...usePartRef(refsGetter, part)} style={style}>
    <Cells
      cells={cells}
      look={{ ...inks, scale, textStyles: textStyles(scale), listStyles: listStyles(scale), cells: ownCells }}
    />
  </View>
);

/** What stands above the questions of an exercise, for all of them: a text or a picture. */
export const Context = (props: ExerciseCellsProps) => <Wording {...props} style={sheet.get(props.scale).context} />;

/** Of the exercises' own texts, and of what a student wrote. */
export const wordingLetters = { color: colors.NEUTRAL_XXDARK, fontFamily: 'DroidSerif', fontSize: 15 };

const textStyles = ScalableHtmlStyles({
  p: { ...wordingLetters, lineHeight: 25, marginBottom: 15 },
  li: { ...wordingLetters, letterSpacing: -0.3, lineHeight: Platform.OS === 'android' ? 20 : 30 },
});
const listStyles = ScalableHtmlStyles({ p: { ...wordingLetters, letterSpacing: -0.3, lineHeight: 25 } });

const TitleCell = ({ cell, look }: CellProps<'TitleCell'>) => (
  <Text style={[sheet.get(look.scale).title, getSideMargin(look)]}>{getPlainText(cell.content)}</Text>
);
const ownCells: CellTable = { TitleCell };

const sheet = ScalableStyleSheet.create({
  context: { marginBottom: 9 },
  title: { ...wordingLetters, fontFamily: 'DroidSerif-Bold', letterSpacing: -0.4 },
});
