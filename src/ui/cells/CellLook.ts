import type { ComponentType } from 'react';
import type { HtmlStyles } from '@/kit/html/defaultHtmlStyles';
import type { Cell } from '@/model/records/chapter';

export type CellType = Cell['type'];
type CellOf<Type, Each = Cell> = Each extends Cell ? (Type extends Each['type'] ? Each : never) : never;

export interface CellProps<Type extends CellType> {
  cell: CellOf<Type>;
  look: CellLook;
}

/** What draws each kind of cell. */
export type CellTable = { readonly [Type in CellType]?: ComponentType<CellProps<Type>> };

/** How a box, or a question, draws its cells. */
export interface CellLook {
  /** The size of the reader's letters; 1 is normal. */
  scale: number;
  primaryColor: string;
  secondaryColor: string;
  /** The space on both sides with normal letters, in points. 14 if left out. */
  sideMargin?: number;
  /** For `TextCell` and `HTMLCell`. */
  textStyles?: HtmlStyles;
  /** For the texts in lists. */
  listStyles?: HtmlStyles;
  /** What draws the kinds of cells that look different here. Boxes add `ExerciseCell`, which `cellTable` lacks. */
  cells?: CellTable;
}
