import { View } from 'react-native';
import { weakMapMemoize } from 'reselect';
import { ensureParagraph } from '@/common/htmlUtils';
import { CellColors } from '@/common/styles/colors';
import type { HtmlStyles } from '@/kit/html/defaultHtmlStyles';
import { ArrowListRender, BulletListRender, NumericListRender } from '@/kit/html/listRenderers';
import type { CellLook, CellProps, CellTable } from '../cells/CellLook';
import { FreeHtml } from '../cells/FreeHtml';
import { headerH3HtmlStyles, headerH4HtmlStyles } from '../cells/headerCells';
import { drawListItems, listTextStyles } from '../cells/listCells';
import { ImageCell } from '../cells/mediaCells';
import { TextCell, TitleCell } from '../cells/textCells';

const color = CellColors.TEACHER_TIP_PINK;
const inPink = weakMapMemoize(({ p }: HtmlStyles): HtmlStyles => ({ p: { ...p, color } }));
const textStyles = weakMapMemoize(
  (scale: number): HtmlStyles => ({
    p: { ...listTextStyles(scale).p, color, fontSize: 16 * scale },
  }),
);

const toTip = (look: CellLook): CellLook => ({
  ...look,
  sideMargin: 0,
  textStyles: textStyles(look.scale),
  listStyles: textStyles(look.scale),
});

const createHeader =
  (getStyles: (scale: number) => HtmlStyles) =>
  ({ cell: { content = '' }, look }: CellProps<'H3HeaderCell' | 'H4HeaderCell'>) => (
    <View accessible accessibilityRole="header">
      <FreeHtml html={ensureParagraph(content)} look={look} htmlStyles={inPink(getStyles(look.scale))} />
    </View>
  );

const createList =
  (Render: typeof BulletListRender) =>
  ({ cell, look }: CellProps<'ArrowListCell' | 'BulletListCell'>) => (
    <Render items={drawListItems(cell.items, toTip(look))} primaryColor={color} scale={look.scale} />
  );

/** Draws the texts, lists, smaller headings and captions in a tip for teachers, all of which are pink. */
export const teacherTipCells: CellTable = {
  TextCell: ({ cell, look }) => <TextCell cell={cell} look={toTip(look)} />,
  TitleCell: ({ cell, look }) => <TitleCell cell={cell} look={toTip(look)} color={color} />,
  H3HeaderCell: createHeader(headerH3HtmlStyles),
  H4HeaderCell: createHeader(headerH4HtmlStyles),
  BulletListCell: createList(BulletListRender),
  ArrowListCell: createList(ArrowListRender),
  NumericListCell: ({ cell, look }) => (
    <NumericListRender
      items={drawListItems(cell.items, toTip(look))}
      startsAt={cell.startsAt}
      customIndicatorColor={color}
      scale={look.scale}
    />
  ),
  ImageCell: ({ cell, look }) => <ImageCell cell={cell} look={look} customTextColor={color} />,
};
