import { formatPercentage } from '@/common/stringUtils';
import { isNumber } from '@/common/utils';

/** Writes a fraction from 0 to 1 in per cent. Without a fraction it returns null. */
export const formatShare = (value?: number | null) => (isNumber(value) ? formatPercentage(100 * value) : null);
