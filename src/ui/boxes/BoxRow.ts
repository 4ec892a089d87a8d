import type { ComponentType, ReactElement } from 'react';
import type { ImageSourcePropType, OpaqueColorValue, StyleProp, TextStyle } from 'react-native';
import type { BoxType } from '@/model/chapters/contentBoxTypes';
import type { ContentBox } from '@/model/models/ContentBox';
import type { CellLook, CellTable } from '../cells/CellLook';
import type { TooltipName } from './tooltips/tooltips';

export interface GlyphProps {
  size?: number;
  color?: string | OpaqueColorValue;
  style?: StyleProp<TextStyle>;
}

/** What a frame takes from the row of its kind. */
interface Marks {
  picture?: ImageSourcePropType;
  Glyph?: ComponentType<GlyphProps>;
  /** Tells teachers how to use it. */
  tooltip?: TooltipName;
}

export interface BoxFrameProps extends Marks {
  /** Whose name the frame shows: a kind that we don't know borrows the row of another. */
  type: BoxType;
  box: ContentBox;
  look: CellLook;
  /** The drawn cells, each for the frame to place. */
  children: ReactElement[];
}

/** What tells a kind of box from all others. */
export interface BoxRow extends Marks {
  Frame: ComponentType<BoxFrameProps>;
  /** Cells that it draws in a way of its own, also beside a picture. */
  cells?: CellTable;
}
