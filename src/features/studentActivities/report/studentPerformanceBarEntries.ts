import { colors } from '@/common/styles/colors';
import type { StackedBarEntry } from '@/kit/feedback/StackedBar';
import { getPercentValue } from '@/model/activities/performance';
import { getQuestionGradeText } from '@/model/answers/grades';
import type { ActivityType } from '@/model/records/activity';

export interface StudentPerformance {
  activityType: ActivityType;
  /** Points; null where the activity gives none. */
  activityMaxGrade: number | null;
  /** 1 is full marks. */
  percentualGrade: number;
}

function getLabel({ activityType, activityMaxGrade, percentualGrade }: StudentPerformance, animatedGrade: number) {
  if (activityType !== 'exam') return getPercentValue(animatedGrade);
  if (!activityMaxGrade) return getQuestionGradeText(percentualGrade);
  // While the grade counts up, it has as many decimals as at the end.
  const decimalPlaces = (percentualGrade * activityMaxGrade).toFixed(2).endsWith('0') ? 1 : 2;
  return getQuestionGradeText(animatedGrade * activityMaxGrade, activityMaxGrade, { decimalPlaces });
}

/** The two parts of the bar: the grade as counted up so far, and the rest. A grade above the maximum fills the bar. */
export function getStudentPerformanceBarEntries(
  performance: StudentPerformance,
  animatedPercentualGrade = performance.percentualGrade,
): [StackedBarEntry & { customText: string }, StackedBarEntry] {
  const value = Math.min(animatedPercentualGrade, 1);
  return [
    {
      color: colors.FEEDBACK_POSITIVE_MEDIUM,
      customText: getLabel(performance, animatedPercentualGrade),
      textColor: colors.FEEDBACK_POSITIVE_DARKEST,
      value,
    },
    { color: colors.NEUTRAL_XLIGHT, value: 1 - value },
  ];
}
