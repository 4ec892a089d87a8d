import { colors, hexToRGBA } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';

/** Lifts a small card off its ground. */
export const { DEFAULT_DROP_SHADOW } = styleSheet.create({
  DEFAULT_DROP_SHADOW: {
    borderBottomWidth: 1,
    borderColor: colors.NEUTRAL_LIGHT,
    borderRadius: 2,
    android: { elevation: 1 },
    ios: {
      shadowColor: colors.NEUTRAL_DARKEST,
      shadowOffset: { width: 0, height: 0.5 },
      shadowOpacity: 0.2,
      shadowRadius: 1,
    },
    web: { boxShadow: `0 1px 1px ${hexToRGBA(colors.NEUTRAL_DARKEST, 0.2)}` },
  },
});
