import type { ReactNode } from 'react';
import { getRoleSyllabusIntervalsResource, getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { EscapablePermanentErrorComponent } from '@/kit/feedback/errorViews';
import { inferSyllabusIntervalFromSyllabusId } from '@/model/syllabi/intervals';
import { useAppSelector } from '@/store/hooks';
import { getWayToYear } from './getWayToYear';

/**
 * Says that a syllabus is of another calendar year than the selected one, and where to choose that: a link or a printed
 * code may lead to an older one, and a new year may begin while a screen is open. Undefined if the year is the same.
 */
export function useOtherYearText(syllabusId: string): string | undefined {
  const selected = useAppSelector(getSelectedSyllabusInterval);
  const intervals = useAppSelector(getRoleSyllabusIntervalsResource).data ?? [];
  const way = useAppSelector(({ user }) => getWayToYear(user));
  const own = inferSyllabusIntervalFromSyllabusId(intervals, syllabusId);
  if (!own || selected?.syllabusIds.includes(syllabusId)) return undefined;
  return `Esse conteúdo é de ${own.displayName}.${way}`;
}

/** For a screen whose syllabus is missing in the selected year. Undefined if the year is not the reason. */
export function useOtherYearView(syllabusId: string, onLeave: () => void): (() => ReactNode) | undefined {
  const helperText = useOtherYearText(syllabusId);
  if (!helperText) return undefined;
  return () => <EscapablePermanentErrorComponent buttonType="back" helperText={helperText} onEscape={onLeave} />;
}
