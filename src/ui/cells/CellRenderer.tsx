import { isEqual } from 'es-toolkit';
import { memo } from 'react';
import { View } from 'react-native';
import { ScalableStyleSheet } from '@/common/styles/ScalableStyleSheet';
import type { Cell, TextCell } from '@/model/records/chapter';
import { CellBoundary } from './CellBoundary';
import type { CellLook } from './CellLook';
import { getCellComponent } from './cellTable';
import { useAnchor } from './PageContext';
import { TextBesidePicture } from './TextBesidePicture';

interface CellRendererProps {
  cell: Cell;
  /** Only for a picture: the text that stands beside it. */
  beside?: TextCell;
  look: CellLook;
  isFirst: boolean;
}

/** One cell in its place. A broken one leaves its place empty, and the page whole. */
export const CellRenderer = memo(function CellRenderer({ cell, beside, look, isFirst }: CellRendererProps) {
  const Component = getCellComponent(cell.type, look);
  return (
    <View {...useAnchor(cell)} style={!isFirst && sheet.get(look.scale).next}>
      <CellBoundary cell={cell}>
        {cell.type === 'ImageCell' && beside ? (
          <TextBesidePicture picture={cell} text={beside} look={look} />
        ) : (
          Component && <Component cell={cell} look={look} />
        )}
      </CellBoundary>
    </View>
  );
}, isSame);
CellRenderer.displayName = 'CellRenderer';

/** Records are never changed, only replaced: so it is enough to compare the objects. */
function isSame(before: CellRendererProps, after: CellRendererProps) {
  const isSameCell = before.cell === after.cell && before.beside === after.beside;
  return isSameCell && before.isFirst === after.isFirst && isEqual(before.look, after.look);
}

const sheet = ScalableStyleSheet.create({ next: { marginTop: 20 } });
