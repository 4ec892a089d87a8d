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
  /** The reader's letters. */
  scale: number;
  primaryColor: string;
  secondaryColor: string;
  /** Left free on both sides, in points of normal letters: 14 unless the box says otherwise. */
  sideMargin?: number;
  /** Of texts and free HTML. */
  textStyles?: HtmlStyles;
  /** Of the texts in lists. */
  listStyles?: HtmlStyles;
  /** The kinds that are drawn in a way of their own, also beside a picture. Exercises are always among them. */
  cells?: CellTable;
}
