import { warn } from '@/common/reports/log';
import { colors } from '@/common/styles/colors';
import { HomeworkPerformanceLevel } from '@/model/models/HomeworkPerformanceLevel';

const { LOW, MEDIUM, HIGH } = HomeworkPerformanceLevel;
type Level = HomeworkPerformanceLevel | null;

/** Rates the fraction of assigned students who handed in, by other bounds than grades: 0.4 is still low. */
export function evaluateDeliveryRatePerformance(rate: unknown): Level {
  if (rate === null || rate === undefined) return null;
  if (typeof rate !== 'number' || !(rate >= 0 && rate <= 1)) {
    warn(`Invalid delivery rate ${rate} passed to evaluateDeliveryRatePerformance`);
    return null;
  }
  if (rate <= 0.4) return LOW;
  return rate < 0.7 ? MEDIUM : HIGH;
}

export function evaluateGradePerformance(grade: number | null | undefined, maxGrade?: number | null): Level {
  if (grade === null || grade === undefined) return null;
  const ratio = Number((grade / (maxGrade || 1)).toFixed(3));
  if (ratio < 0.5) return LOW;
  return ratio < 0.8 ? MEDIUM : HIGH;
}

type Shade = 'light' | 'medium' | 'darker' | 'normal';

const levelColors: Record<HomeworkPerformanceLevel, Record<Shade, string>> = {
  [LOW]: {
    light: colors.FEEDBACK_DANGER_LIGHTEST,
    medium: colors.FEEDBACK_DANGER_LIGHT,
    darker: colors.FEEDBACK_DANGER_DARK,
    normal: colors.FEEDBACK_DANGER_DARKEST,
  },
  [MEDIUM]: {
    light: colors.FEEDBACK_ATTENTION_LIGHT,
    medium: colors.FEEDBACK_ATTENTION_LIGHT,
    darker: colors.FEEDBACK_ATTENTION_DARKEST,
    normal: colors.FEEDBACK_ATTENTION_DARKEST,
  },
  [HIGH]: {
    light: colors.FEEDBACK_POSITIVE_LIGHTEST,
    medium: colors.FEEDBACK_POSITIVE_LIGHT,
    darker: colors.FEEDBACK_POSITIVE_DARK,
    normal: colors.FEEDBACK_POSITIVE_DARKEST,
  },
};

const unknownLevelColors: Record<Shade, string> = {
  light: colors.NEUTRAL_LIGHT,
  medium: colors.NEUTRAL_MEDIUM,
  darker: colors.NEUTRAL_XDARK,
  normal: colors.NEUTRAL_DARK,
};

export const getPerformanceColor = (level: Level | undefined, shade: Shade = 'normal') =>
  (level ? levelColors[level] : unknownLevelColors)[shade];

export const getPerformanceTextStyle = <Value>(value: Value, evaluate: (value: Value) => Level) => ({
  color: getPerformanceColor(evaluate(value), 'darker'),
});

export const getPercentValue = (ratio: number) => `${Math.round(100 * ratio)}%`;
