import { colors } from '@/common/styles/colors';

export const highlightDefaultColorInfo = { name: 'yellow', code: colors.HIGHLIGHT_YELLOW };
export const highlightColorsInfo = [
  highlightDefaultColorInfo,
  { name: 'green', code: colors.HIGHLIGHT_GREEN },
  { name: 'orange', code: colors.HIGHLIGHT_ORANGE },
  { name: 'blue', code: colors.HIGHLIGHT_BLUE },
];
