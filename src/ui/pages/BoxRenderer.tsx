import { memo } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { defaultRestrictions } from '@/model/chapters/contentRestrictions';
import type { ContentBox } from '@/model/models/ContentBox';
import { getBoxRow } from '../boxes/boxTable';
import { BoxTypeContextProvider } from '../cells/BoxTypeContext';
import type { CellLook } from '../cells/CellLook';
import { useAnchor } from '../cells/PageContext';
import { useCells } from '../cells/useCells';
import { ExerciseCell } from '../exercises/ExerciseCell';

interface BoxRendererProps {
  box: ContentBox;
  /** Has to stay the same record, or all boxes of the page are drawn anew. */
  look: CellLook;
  /** True for the kinds of cells that the reader doesn't see. */
  shouldRestrictCell?: (type: string) => boolean;
  style?: StyleProp<ViewStyle>;
}

/** One box of a page, in the frame of its kind. */
export const BoxRenderer = memo(function BoxRenderer({
  box,
  look,
  shouldRestrictCell = defaultRestrictions.cell,
  style,
}: BoxRendererProps) {
  const { Frame, cells, ...marks } = getBoxRow(box);
  const shown = box.cells.filter((cell) => !shouldRestrictCell(cell.type));
  const drawn = useCells(shown, { ...look, cells: { ExerciseCell, ...cells } });
  return (
    <View {...useAnchor(box)} style={style}>
      <BoxTypeContextProvider boxType={box.type} cells={box.cells}>
        <Frame {...marks} box={box} look={look}>
          {drawn}
        </Frame>
      </BoxTypeContextProvider>
    </View>
  );
});
BoxRenderer.displayName = 'BoxRenderer';
