import { uniqBy } from 'es-toolkit';
import type { StudentGroup } from '@/model/records/studentGroup';
import type { Syllabus } from '@/model/records/syllabus';
import { getSyllabiUnitList } from '@/model/syllabi/classes';
import { filterNonEmptySyllabi } from '@/model/syllabi/filters';
import { yearTagIds } from '@/model/tags/schoolYears';

export interface Option {
  id: string;
  name: string;
}

/** What a person has chosen. If `unitId` is null, the first unit is meant; if `yearIds` is empty, all school years. */
export interface ExportChoice {
  unitId: string | null;
  yearIds: readonly string[];
}

type GroupsById = Readonly<Record<string, StudentGroup>>;
type Plan = Pick<Syllabus, 'periods' | 'schoolYearId' | 'studentGroupIds'>;

/** The school units and school years whose plans can be exported together, and which of them are chosen. */
export function getExportChoices(syllabi: readonly Plan[], groupsById: GroupsById, choice: ExportChoice) {
  const groups = filterNonEmptySyllabi(syllabi)
    .flatMap(({ studentGroupIds }) => studentGroupIds)
    .map((id) => groupsById[id]);
  const units = uniqBy(
    groups.flatMap((group): Option[] =>
      group?.schoolUnit ? [{ id: group.schoolUnitId ?? '', name: group.schoolUnit }] : [],
    ),
    ({ name }) => name,
  );
  const unit = units.find(({ id }) => id === choice.unitId) ?? units[0];
  const ofUnit = syllabi.filter((syllabus) => unit && getSyllabiUnitList(syllabus, groupsById)?.has(unit.name));
  const years = Object.entries(yearTagIds)
    .map(([name, id]): Option => ({ id, name }))
    .filter(({ id }) => ofUnit.some(({ schoolYearId }) => schoolYearId === id));
  const chosen = years.filter(({ id }) => choice.yearIds.includes(id));
  return { units, unit, years, chosenYears: chosen.length > 0 ? chosen : years };
}

export type ExportChoices = ReturnType<typeof getExportChoices>;
