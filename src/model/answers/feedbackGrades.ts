import { minBy } from 'es-toolkit';
import { gradeValues } from '@/common/constants';
import { pluralize } from '@/common/stringUtils';
import { normalizePoints } from './normalizePoints';

type PresetGrade = keyof typeof gradeValues;

export const presetGrades = Object.keys(gradeValues) as [PresetGrade, ...PresetGrade[]];

/** The whole number of a grade: 75 for "75%". Null without one. Old records leave the sign out. */
export function readPercentage(grade: string | null | undefined): number | null {
  const percentage = Number.parseInt(grade ?? '', 10);
  return Number.isNaN(percentage) ? null : percentage;
}

/** In the one form that is stored; "7%" for "007". */
export function toGrade(grade: string | null | undefined): string | null {
  const percentage = readPercentage(grade);
  return percentage === null ? null : `${percentage}%`;
}

/** Of two that are as near, the lower one. */
export const getClosestGrade = (percentage: number) =>
  minBy(presetGrades, (preset) => Math.abs(Number.parseInt(preset, 10) - percentage));

export function pointGradeComment(percentage: number, maxGrade: number) {
  const points = (percentage / 100) * maxGrade;
  return `de acerto. Você tirou ${normalizePoints(points)} ${pluralize(points, 'ponto')}.`;
}
