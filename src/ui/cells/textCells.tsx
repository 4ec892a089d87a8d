import { Text, View } from 'react-native';
import { getPlainText } from '@/common/htmlUtils';
import { colors } from '@/common/styles/colors';
import { ScalableHtmlStyles, ScalableStyleSheet } from '@/common/styles/ScalableStyleSheet';
import type { CellProps } from './CellLook';
import { FreeHtml } from './FreeHtml';
import { Paragraphs } from './ParagraphRenderer';
import { getSideMargin } from './sideMargin';

export const TextCell = ({ cell, look }: CellProps<'TextCell'>) => (
  <Paragraphs paragraphs={cell.paragraphs} look={look} htmlStyles={look.textStyles} style={getSideMargin(look)} />
);

export const BaseTextCell = ({ cell, look }: CellProps<'BaseTextCell'>) => (
  <View style={[sheet.get(look.scale).ruled, getSideMargin(look)]}>
    <Paragraphs paragraphs={cell.paragraphs} look={look} htmlStyles={baseTextStyles(look.scale)} />
  </View>
);

export const BibliographicReferenceCell = ({ cell, look }: CellProps<'BibliographicReferenceCell'>) => (
  <Paragraphs
    paragraphs={cell.paragraphs}
    look={look}
    htmlStyles={referenceStyles(look.scale)}
    style={getSideMargin(look)}
  />
);

/** Each paragraph is a strophe. */
export const PoetryCell = ({ cell, look }: CellProps<'PoetryCell'>) => (
  <Paragraphs
    paragraphs={cell.paragraphs}
    look={look}
    htmlStyles={poetryStyles(look.scale)}
    style={sheet.get(look.scale).strophe}
  />
);

export const HTMLCell = ({ cell: { content }, look }: CellProps<'HTMLCell'>) =>
  !!content && (
    <View style={getSideMargin(look)}>
      <FreeHtml html={content} look={look} htmlStyles={look.textStyles} />
    </View>
  );

export const TitleCell = ({
  cell,
  look,
  color = colors.NEUTRAL_XXDARK,
}: CellProps<'TitleCell'> & { color?: string }) => (
  <Text style={[sheet.get(look.scale).title, getSideMargin(look), { color }]}>{getPlainText(cell.content)}</Text>
);

const verse = { fontSize: 16, lineHeight: 29, letterSpacing: -0.3, color: colors.NEUTRAL_XDARK };
const baseTextStyles = ScalableHtmlStyles({ p: { ...verse, fontFamily: 'Lato-Regular', marginBottom: 15 } });
const poetryStyles = ScalableHtmlStyles({ p: { ...verse, fontFamily: 'Lato-Italic' } });
const referenceStyles = ScalableHtmlStyles({
  p: {
    color: colors.NEUTRAL_DARK,
    fontFamily: 'DroidSerif',
    fontSize: 13,
    letterSpacing: -0.2,
    lineHeight: 25,
    paddingLeft: 40,
    textAlign: 'right' as const,
  },
});

const sheet = ScalableStyleSheet.create({
  ruled: { borderLeftWidth: 3, borderLeftColor: colors.NEUTRAL_DARK, paddingLeft: 16 },
  strophe: { marginBottom: 15, marginHorizontal: 40 },
  title: {
    fontFamily: 'DroidSerif-Bold',
    fontSize: 16,
    letterSpacing: -0.4,
    textAlign: 'center',
  },
});
