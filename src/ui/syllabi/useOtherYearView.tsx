import type { ReactNode } from 'react';
import { getRoleSyllabusIntervalsResource, getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { EscapablePermanentErrorComponent } from '@/kit/feedback/errorViews';
import { inferSyllabusIntervalFromSyllabusId } from '@/model/syllabi/intervals';
import { useAppSelector } from '@/store/hooks';
import { getWayToYear } from './getWayToYear';

/**
 * Says that a syllabus is missing because it is of another calendar year than the selected one: a link may be older,
 * and a new year may begin while a screen is open. Undefined if the year is not the reason.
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
