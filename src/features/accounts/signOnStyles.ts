import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';

/** For the forms over a `SignOnBackground`. */
export const signOnStyles = styleSheet.create({
  content: { alignItems: 'center', flex: 1, gap: 24, justifyContent: 'center', padding: 24 },
  form: { gap: 16, maxWidth: layoutConstants.NARROW_CONTENT_WIDTH, width: '100%' },
  title: { color: colors.NEUTRAL_LIGHTEST, fontSize: 30, textAlign: 'center' },
  text: {
    color: colors.NEUTRAL_LIGHTEST,
    fontSize: 16,
    lineHeight: 22,
    maxWidth: layoutConstants.NARROW_CONTENT_WIDTH,
    textAlign: 'center',
  },
  small: { fontSize: 14, lineHeight: 20, maxWidth: 420 },
  link: { textDecorationLine: 'underline' },
});
