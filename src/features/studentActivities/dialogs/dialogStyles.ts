import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';

/** For the picture and the text below the title of a dialog. */
export const dialogStyles = styleSheet.create({
  picture: { maxWidth: '100%' },
  text: {
    color: colors.NEUTRAL_XXDARK,
    fontFamily: 'Lato-Regular',
    fontSize: 16,
    lineHeight: 22,
    maxWidth: 360,
    textAlign: 'center',
  },
  bold: { fontFamily: 'Lato-Bold' },
});
