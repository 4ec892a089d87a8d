import { type ReactElement, useContext } from 'react';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { OrientationContext } from '@/kit/contexts/OrientationContext';
import { canBeNextToInlineCell, isInlineCell } from '@/model/chapters/cells';
import type { Cell, TextCell } from '@/model/records/chapter';
import type { CellLook } from './CellLook';
import { CellRenderer } from './CellRenderer';
import { getCellComponent } from './cellTable';

/**
 * The drawn cells, for the frame around them to place. A picture and the text beside it make one element. Kinds of
 * cells without a component are left out. Each element has the key of its cell: when a turned tablet joins or parts two
 * cells, those below must not be mounted anew.
 */
export function useCells(cells: readonly Cell[], look: CellLook): ReactElement[] {
  const { windowWidth } = useContext(OrientationContext);
  const hasTwoColumns = windowWidth > layoutConstants.NEW_CHAPTER_CONTENT_MIN_WIDTH;
  const drawn: ReactElement[] = [];
  const keys = new Map<string, number>();
  let beside: TextCell | undefined;
  cells.forEach((cell, index) => {
    if (cell === beside || !getCellComponent(cell.type, look)) return;
    const next = cells[index + 1];
    beside = hasTwoColumns && next && isTextBeside(cell, next) ? next : undefined;
    const times = keys.get(cell.id) ?? 0;
    keys.set(cell.id, times + 1);
    drawn.push(
      <CellRenderer key={`${cell.id}.${times}`} cell={cell} beside={beside} look={look} isFirst={!drawn.length} />,
    );
  });
  return drawn;
}

const isTextBeside = (cell: Cell, next: Cell): next is TextCell =>
  cell.type === 'ImageCell' && isInlineCell(cell) && canBeNextToInlineCell(next);

/** The cells one below the other. */
export const Cells = ({ cells, look }: { cells: readonly Cell[]; look: CellLook }) => useCells(cells, look);
