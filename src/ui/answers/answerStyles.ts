import { colors } from '@/common/styles/colors';
import { ScalableStyleSheet } from '@/common/styles/ScalableStyleSheet';

/** The font, size and colour of an answer's text. */
export const answerStyles = ScalableStyleSheet.create({
  text: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 16, lineHeight: 25 },
  bold: { fontFamily: 'Lato-Bold' },
});
