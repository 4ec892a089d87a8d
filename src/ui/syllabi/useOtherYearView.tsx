import type { ReactNode } from 'react';
import { getRoleSyllabusIntervalsResource, getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { EscapablePermanentErrorComponent } from '@/kit/feedback/errorViews';
import { inferSyllabusIntervalFromSyllabusId } from '@/model/syllabi/intervals';
import { useAppSelector } from '@/store/hooks';
import { getWayToYear } from './getWayToYear';

/**
 * What a gate shows for a missing syllabus that is of another year than the selected one: a link may be older, and the
 * year may turn while a screen is open. Undefined for any other.
 */
export function useOtherYearView(syllabusId: string, onLeave: () => void): (() => ReactNode) | undefined {
  const selected = useAppSelector(getSelectedSyllabusInterval);
  const intervals = useAppSelector(getRoleSyllabusIntervalsResource).data ?? [];
  const way = useAppSelector(({ user }) => getWayToYear(user));
  const own = inferSyllabusIntervalFromSyllabusId(intervals, syllabusId);
  if (!own || own.displayName === selected?.displayName) return undefined;
  return () => (
    <EscapablePermanentErrorComponent
      buttonType="back"
      helperText={`Esse conteúdo é de ${own.displayName}.${way}`}
      onEscape={onLeave}
    />
  );
}
