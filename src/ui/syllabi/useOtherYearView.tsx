import type { ReactNode } from 'react';
import { getRoleSyllabusIntervalsResource, getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { EscapablePermanentErrorComponent } from '@/kit/feedback/errorViews';
import { canRoleChangeSyllabusIntervals, inferSyllabusIntervalFromSyllabusId } from '@/model/syllabi/intervals';
import { useAppSelector } from '@/store/hooks';

/**
 * What a gate shows for a missing syllabus that is of another year than the selected one: a link may be older, and the
 * year may turn while a screen is open. Undefined for any other.
 */
export function useOtherYearView(syllabusId: string, onLeave: () => void): (() => ReactNode) | undefined {
  const selected = useAppSelector(getSelectedSyllabusInterval);
  const intervals = useAppSelector(getRoleSyllabusIntervalsResource).data ?? [];
  const canChange = useAppSelector(({ user }) => canRoleChangeSyllabusIntervals(user));
  const own = inferSyllabusIntervalFromSyllabusId(intervals, syllabusId);
  if (!own || own.displayName === selected?.displayName) return undefined;
  const way = canChange ? ' Escolha esse ano em "Meus materiais", no seu perfil.' : '';
  return () => (
    <EscapablePermanentErrorComponent
      buttonType="back"
      helperText={`Esse conteúdo é de ${own.displayName}.${way}`}
      onEscape={onLeave}
    />
  );
}
