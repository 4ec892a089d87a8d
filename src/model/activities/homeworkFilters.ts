import type { Activity } from '@/model/records/activity';
import { filterEndedInLast60Days } from './sections';

type ActivitiesById = Readonly<Record<string, Activity>>;

export const defaultFilterKey = 'last60days';

export const availableHomeworkFilters = [
  {
    key: defaultFilterKey,
    label: 'Últimos 60 dias',
    abbreviatedLabel: '60 dias',
    emptyLabel: 'Sem atividades nos últimos 60 dias',
    section: 'Período',
    filterFn: (activitiesById: ActivitiesById): ActivitiesById =>
      Object.fromEntries(filterEndedInLast60Days(activitiesById).map((activity) => [activity.id, activity])),
  },
  {
    key: 'wholeYear',
    label: 'Ano inteiro',
    abbreviatedLabel: 'Ano',
    emptyLabel: 'Sem atividades no ano',
    section: 'Período',
    filterFn: (activitiesById: ActivitiesById) => activitiesById,
  },
] as const;

/** The default filter when the key names no filter. */
export const getHomeworkFilter = (filterKey: string) =>
  availableHomeworkFilters.find(({ key }) => key === filterKey) ?? availableHomeworkFilters[0];

/** The same activities when the key names no filter. */
export function getFilteredActivitiesGivenFilterKey(activitiesById: ActivitiesById, filterKey?: string | null) {
  const filter = availableHomeworkFilters.find(({ key }) => key === filterKey);
  return filter ? filter.filterFn(activitiesById) : activitiesById;
}
