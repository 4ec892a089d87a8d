import { formatPercentage } from '@/common/stringUtils';
import { isNumber } from '@/common/utils';

/** Of a fraction from 0 to 1; null when there is none. */
export const formatShare = (value?: number | null) => (isNumber(value) ? formatPercentage(100 * value) : null);
