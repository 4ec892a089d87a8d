import { isEqual } from 'es-toolkit';
import { pluralize } from '@/common/stringUtils';
import { createKeys } from '@/model/syllabi/chapterPlans';
import type { PlanEdit } from '@/model/syllabi/planEdits';
import type { PeriodWithChapterData } from '@/model/syllabi/planningRows';
import { getSuggestionLabel, type LabelSource, type SuggestionLabel } from '@/model/syllabi/suggestions';
import type { ChapterRow, PlannedDescription } from '@/ui/chapters/card/ChapterCard';

export interface PeriodRow {
  kind: 'period';
  key: string;
  title: string;
  subtitle: string;
}

export interface CardRow {
  kind: 'card';
  key: string;
  chapterData: ChapterRow;
  /** Null for a plan that was made from no suggestion. */
  label: SuggestionLabel | null;
}

export type PlanRow = PeriodRow | CardRow;

/** A period, then its chapters, then the next period. */
export function getPlanRows(
  periods: readonly PeriodWithChapterData<PlannedDescription>[],
  labels: LabelSource | null,
): PlanRow[] {
  const getKey = createKeys();
  return periods.flatMap(({ chapterData, duration = 0, name }) => [
    {
      kind: 'period',
      key: name,
      title: name,
      subtitle: `${chapterData.length} ${pluralize(chapterData.length, 'capítulo')} - ${duration} ${pluralize(duration, 'aula')}`,
    } as const,
    ...chapterData.map(
      (one): CardRow => ({
        kind: 'card',
        key: getKey(one.chapterDescription.id),
        chapterData: one,
        label: labels && getSuggestionLabel(one.chapterDescription, labels),
      }),
    ),
  ]);
}

/**
 * Unchanged rows stay the same objects, so only changed cards are redrawn. If no row has changed, the array stays the
 * same, too: a new one would end a drag.
 */
export function keepSameRows(known: PlanRow[], rows: PlanRow[]): PlanRow[] {
  const knownByKey = new Map(known.map((row) => [row.key, row]));
  const kept = rows.map((row) => {
    const before = knownByKey.get(row.key);
    return before && isEqual(before, row) ? before : row;
  });
  return kept.length === known.length && kept.every((row, index) => row === known[index]) ? known : kept;
}

/** The change of the plan when the row `from` is dropped at the place `to`. Null above the first period. */
export function getMove(rows: readonly PlanRow[], from: number, to: number): PlanEdit | null {
  const moved = rows[from];
  if (!moved || to < 1) return null;
  const others = rows.filter((row) => row !== moved);
  const behind = others.slice(to);
  const nextPeriod = behind.findIndex(({ kind }) => kind === 'period');
  return {
    kind: 'move',
    plan: moved.key,
    period: others.slice(0, to).filter(({ kind }) => kind === 'period').length - 1,
    followers: behind.slice(0, nextPeriod < 0 ? undefined : nextPeriod).map(({ key }) => key),
  };
}
