import { colors } from '@/common/styles/colors';

/** Whether students hand in little, some or most of the work. */
export const deliveryRanges = [
  { key: 'low', color: colors.VANTEL_ORANGE, participation: 'baixa participação' },
  { key: 'medium', color: colors.GOLD, participation: 'média participação' },
  { key: 'high', color: colors.GREEN, participation: 'alta participação' },
] as const;
