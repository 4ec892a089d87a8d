import { colors, hexToRGBA } from '@/common/styles/colors';
import { dropShadow } from '@/common/styles/dropShadow';
import { styleSheet } from '@/common/styles/styleSheet';

/** Lifts a small card off its ground. */
export const { DEFAULT_DROP_SHADOW } = styleSheet.create({
  DEFAULT_DROP_SHADOW: {
    borderBottomWidth: 1,
    borderColor: colors.NEUTRAL_LIGHT,
    borderRadius: 2,
    ...dropShadow({ height: 0.5 }),
    web: { boxShadow: `0 1px 1px ${hexToRGBA(colors.NEUTRAL_DARKEST, 0.2)}` },
  },
});
