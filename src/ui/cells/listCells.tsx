import type { ReactNode } from 'react';
import { colors } from '@/common/styles/colors';
import { ScalableHtmlStyles } from '@/common/styles/ScalableStyleSheet';
import { ArrowListRender, BulletListRender, NumericListRender } from '@/kit/html/listRenderers';
import type { ListItem } from '@/model/records/chapter';
import type { CellLook, CellProps } from './CellLook';
import { Paragraphs } from './ParagraphRenderer';
import { getSideMargin } from './sideMargin';

/** The texts of a list, for any of the list renderers. */
export const drawListItems = (items: readonly ListItem[], look: CellLook): ReactNode[] =>
  items.map(({ paragraphs }, index) => (
    <Paragraphs
      key={String(index)}
      paragraphs={paragraphs}
      look={look}
      htmlStyles={look.listStyles ?? listTextStyles(look.scale)}
    />
  ));

export const ArrowListCell = ({ cell, look }: CellProps<'ArrowListCell'>) => (
  <ArrowListRender items={drawListItems(cell.items, look)} {...look} style={getSideMargin(look)} />
);

export const BulletListCell = ({ cell, look }: CellProps<'BulletListCell'>) => (
  <BulletListRender items={drawListItems(cell.items, look)} {...look} style={getSideMargin(look)} />
);

export const NumericListCell = ({ cell, look }: CellProps<'NumericListCell'>) => (
  <NumericListRender
    items={drawListItems(cell.items, look)}
    startsAt={cell.startsAt}
    scale={look.scale}
    style={getSideMargin(look)}
  />
);

export const listTextStyles = ScalableHtmlStyles({
  p: {
    color: colors.NEUTRAL_XXDARK,
    fontFamily: 'DroidSerif',
    fontSize: 17,
    letterSpacing: -0.3,
    lineHeight: 29,
    marginBottom: 15,
  },
});
