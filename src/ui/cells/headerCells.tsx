import { View } from 'react-native';
import { weakMapMemoize } from 'reselect';
import { ensureParagraph } from '@/common/htmlUtils';
import { ScalableHtmlStyles } from '@/common/styles/ScalableStyleSheet';
import type { HtmlStyles } from '@/kit/html/defaultHtmlStyles';
import type { CellLook, CellProps } from './CellLook';
import { FreeHtml } from './FreeHtml';
import { getSideMargin } from './sideMargin';

const inColor = weakMapMemoize(({ p }: HtmlStyles, color: string) => ({
  p: { ...p, color },
  img: { tintColor: color },
}));

type HeaderProps = { content?: string; look: CellLook; color: string; htmlStyles: HtmlStyles };

/** A heading. `color` also tints the pictures in its lines of text. */
export const HtmlHeader = ({ content = '', look, color, htmlStyles }: HeaderProps) => (
  <View accessible accessibilityRole="header" style={getSideMargin(look)}>
    <FreeHtml html={ensureParagraph(content)} look={look} htmlStyles={inColor(htmlStyles, color)} />
  </View>
);

const heading = { fontFamily: 'Lato-Black', letterSpacing: -0.2, lineHeight: 29 };
const headerH2HtmlStyles = ScalableHtmlStyles({ p: { ...heading, fontSize: 24 } });
export const headerH3HtmlStyles = ScalableHtmlStyles({ p: { ...heading, fontSize: 22 } });
export const headerH4HtmlStyles = ScalableHtmlStyles({ p: { ...heading, fontSize: 18 } });

/** Makes the headings of one level, with a font size of their own and one of the two colours of `look`. */
const createHeader =
  (getStyles: (scale: number) => HtmlStyles, color: 'primaryColor' | 'secondaryColor') =>
  ({ cell, look }: CellProps<'H2HeaderCell' | 'H3HeaderCell' | 'H4HeaderCell'>) => (
    <HtmlHeader content={cell.content} look={look} color={look[color]} htmlStyles={getStyles(look.scale)} />
  );

export const H2HeaderCell = createHeader(headerH2HtmlStyles, 'secondaryColor');
export const H3HeaderCell = createHeader(headerH3HtmlStyles, 'primaryColor');
export const H4HeaderCell = createHeader(headerH4HtmlStyles, 'primaryColor');
