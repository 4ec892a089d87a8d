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

/** What a frame takes from the row of its kind of box in `boxTable`. */
interface Marks {
  picture?: ImageSourcePropType;
  Glyph?: ComponentType<GlyphProps>;
  /** Tells teachers how to use such a box. */
  tooltip?: TooltipName;
}

export interface BoxFrameProps extends Marks {
  /** The kind whose name the frame shows. For a kind that is newer than this app, an older one stands in. */
  type: BoxType;
  box: ContentBox;
  look: CellLook;
  /** The drawn cells, each for the frame to place. */
  children: ReactElement[];
}

/** What tells a kind of box from all others. */
export interface BoxRow extends Marks {
  Frame: ComponentType<BoxFrameProps>;
  /** What draws the kinds of cells that look different in such a box. */
  cells?: CellTable;
}
