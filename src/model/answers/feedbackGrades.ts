import { minBy } from 'es-toolkit';
import { pluralize } from '@/common/stringUtils';
import { normalizePoints } from './normalizePoints';

export const gradeValues = {
  '0%': { comment: 'de acerto, reveja esse assunto no capítulo', emoji: '💪' },
  '25%': { comment: 'de acerto, anote suas dúvidas para discutirmos', emoji: '😊' },
  '50%': { comment: 'de acerto, repense o que pode melhorar na sua resposta', emoji: '😁' },
  '75%': { comment: 'de acerto, quase lá! Revise o que faltou', emoji: '😀' },
  '100%': { comment: 'de acerto, boa! Parabéns! Arrasou.', emoji: '🎉' },
};

type PresetGrade = keyof typeof gradeValues;

export const presetGrades = Object.keys(gradeValues) as [PresetGrade, ...PresetGrade[]];

/** The whole number of a grade: 75 for "75%". Null without a grade. Old records lack the "%". */
export function readPercentage(grade: string | null | undefined): number | null {
  const percentage = Number.parseInt(grade ?? '', 10);
  return Number.isNaN(percentage) ? null : percentage;
}

/** A grade in the form in which it is stored: "7%" for "007". */
export function toGrade(grade: string | null | undefined): string | null {
  const percentage = readPercentage(grade);
  return percentage === null ? null : `${percentage}%`;
}

/** The preset grade that is nearest; of two that are equally near, the lower one. */
export const getClosestGrade = (percentage: number) =>
  minBy(presetGrades, (preset) => Math.abs(Number.parseInt(preset, 10) - percentage));

export function pointGradeComment(percentage: number, maxGrade: number) {
  const points = (percentage / 100) * maxGrade;
  return `de acerto. Você tirou ${normalizePoints(points)} ${pluralize(points, 'ponto')}.`;
}
