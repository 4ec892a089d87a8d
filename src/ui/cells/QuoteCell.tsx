import { Image, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { ScalableHtmlStyles, ScalableStyleSheet } from '@/common/styles/ScalableStyleSheet';
import quoteMark from '@/img/quoteMark.png';
import type { CellProps } from './CellLook';
import { Paragraphs } from './ParagraphRenderer';
import { getSideMargin } from './sideMargin';

export function QuoteCell({ cell, look }: CellProps<'QuoteCell'>) {
  const styles = sheet.get(look.scale);
  return (
    <View style={[styles.quote, getSideMargin(look)]}>
      <Image source={quoteMark} style={styles.mark} />
      <Paragraphs paragraphs={cell.paragraphs} look={look} htmlStyles={quoteStyles(look.scale)} />
    </View>
  );
}

const quoteStyles = ScalableHtmlStyles({
  p: {
    color: colors.NEUTRAL_XDARK,
    fontFamily: 'DroidSerif-Italic',
    fontSize: 17,
    letterSpacing: -0.3,
    lineHeight: 29,
  },
});

const sheet = ScalableStyleSheet.create({
  quote: { borderLeftColor: colors.NEUTRAL_DARK, borderLeftWidth: 3, paddingLeft: 16 },
  mark: { height: 40, width: 40 },
});
