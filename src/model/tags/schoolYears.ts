/*
 * Holds one table of school years and derives from it the lists and lookups that other modules
 * import. The table is the single source: its row order becomes the order of the lists, and its
 * columns become records keyed by year id. Everything is computed once on loading, from top to
 * bottom, so a constant must stand below those it uses. The arrays and records are shared by all
 * importers and must not be changed in place.
 */
import {
  childhoodSchoolSegmentId,
  elementarySchoolInitialSegmentId,
  elementarySchoolSegmentId,
  highSchoolSegmentId,
} from './segments';

// School years: tags of the identity service, in school order. "1°" has the degree sign, "1ª" the feminine ordinal.
type SchoolYear = { id: string; label: string; name: string; segment: string; isSpecial?: true; group?: string };
/**
 * Has a constant of its own because the lists below must be able to leave this year out by id.
 */
export const multigradeSchoolYearId = '618bac3e1a6185f43a7e1a35';
export const multigradeSchoolYearLabel = 'Turmas Multisseriadas';
/**
 * Row order carries meaning, and one slice below even counts positions. `segment` and `group` are
 * independent: "Turmas Mistas - EFAI" has a segment but no group, and the primary segments are
 * split into finer groups such as EF6-7 and EF8-9.
 */
const schoolYears: SchoolYear[] = [
  { id: '10000000000177719', label: 'EI 2', name: 'Infantil 2', segment: childhoodSchoolSegmentId, group: 'EI' },
  { id: '10000000000177721', label: 'EI 3', name: 'Infantil 3', segment: childhoodSchoolSegmentId, group: 'EI' },
  { id: '10000000000177722', label: 'EI 4', name: 'Infantil 4', segment: childhoodSchoolSegmentId, group: 'EI' },
  { id: '10000000000177723', label: 'EI 5', name: 'Infantil 5', segment: childhoodSchoolSegmentId, group: 'EI' },
  {
    id: '10000000000183494',
    label: 'Turmas Mistas - EI',
    name: 'Turmas Mistas - EI',
    segment: childhoodSchoolSegmentId,
    isSpecial: true,
    group: 'EI',
  },
  { id: '10000000000177724', label: '1°', name: '1° ano', segment: elementarySchoolInitialSegmentId, group: 'EF1-5' },
  { id: '10000000000177725', label: '2°', name: '2° ano', segment: elementarySchoolInitialSegmentId, group: 'EF1-5' },
  { id: '10000000000177726', label: '3°', name: '3° ano', segment: elementarySchoolInitialSegmentId, group: 'EF1-5' },
  { id: '10000000000177727', label: '4°', name: '4° ano', segment: elementarySchoolInitialSegmentId, group: 'EF1-5' },
  { id: '6312731120500736', label: '5°', name: '5° ano', segment: elementarySchoolInitialSegmentId, group: 'EF1-5' },
  {
    id: '10000000000183495',
    label: 'Turmas Mistas - EFAI',
    name: 'Turmas Mistas - EFAI',
    segment: elementarySchoolInitialSegmentId,
    isSpecial: true,
  },
  { id: '5186831213658112', label: '6°', name: '6° ano', segment: elementarySchoolSegmentId, group: 'EF6-7' },
  { id: '5122011567226880', label: '7°', name: '7° ano', segment: elementarySchoolSegmentId, group: 'EF6-7' },
  { id: '5075454121738240', label: '8°', name: '8° ano', segment: elementarySchoolSegmentId, group: 'EF8-9' },
  { id: '5194957291782144', label: '9°', name: '9° ano', segment: elementarySchoolSegmentId, group: 'EF8-9' },
  {
    id: '10000000000178971',
    label: 'Turmas Mistas - EFAF',
    name: 'Turmas Mistas - EFAF',
    segment: elementarySchoolSegmentId,
    isSpecial: true,
  },
  { id: '5749781167079424', label: '1ª', name: '1ª série', segment: highSchoolSegmentId, group: 'EM' },
  { id: '5677350838599680', label: '2ª', name: '2ª série', segment: highSchoolSegmentId, group: 'EM' },
  { id: '5716606839685120', label: '3ª', name: '3ª série', segment: highSchoolSegmentId, group: 'EM' },
  {
    id: '5657903226683392',
    label: 'Pré-Vest',
    name: 'Pré-Vestibular',
    segment: highSchoolSegmentId,
    isSpecial: true,
    group: 'EM',
  },
  {
    id: '5694015311708160',
    label: 'Turmas Mistas - EM',
    name: 'Turmas Mistas - EM',
    segment: highSchoolSegmentId,
    isSpecial: true,
    group: 'EM',
  },
  {
    id: multigradeSchoolYearId,
    label: multigradeSchoolYearLabel,
    name: multigradeSchoolYearLabel,
    segment: '',
    isSpecial: true,
  },
];
const idsOf = (years: SchoolYear[]) => years.map(({ id }) => id);
/**
 * Builds a record from year id to one value of its row; an id that is not in the table yields
 * undefined.
 */
const byId = (value: (year: SchoolYear) => string) =>
  Object.fromEntries(schoolYears.map((year) => [year.id, value(year)]));
export const orderedSchoolYearIds = idsOf(schoolYears);
/**
 * Drops the multigrade year alone; the other special years, such as "Pré-Vestibular", stay.
 */
export const orderedYearTagIds = orderedSchoolYearIds.filter((id) => id !== multigradeSchoolYearId);
export const specialSchoolYearIds = idsOf(schoolYears.filter(({ isSpecial }) => isSpecial));
export const orderedYearTagIdsWithoutSpecial = orderedYearTagIds.filter((id) => !specialSchoolYearIds.includes(id));
/**
 * Picks by position: rows 0 to 3 are Infantil 2 to 5, row 4 is the mixed class that must be
 * skipped, and row 5 is "1° ano". A row inserted among these would shift the result without an
 * error.
 */
export const childhoodAndFirstYearTagIds = [...orderedYearTagIds.slice(0, 4), ...orderedYearTagIds.slice(5, 6)];
/**
 * Not every value is an ordinal: the labels include "EI 2" and "Pré-Vest".
 */
export const tagIdsOrdinalYearNumber = byId(({ label }) => label);
export const tagIdsYearName = byId(({ name }) => name);
/**
 * The same object under a second name, not a copy; the multigrade year is in it already, being a
 * row of the table.
 */
export const tagIdsYearNameWithMultigrade = tagIdsYearName;
/**
 * Cuts "Turmas Mistas - EI" down to "Turmas Mistas". "Turmas Multisseriadas" does not match the
 * pattern and stays whole.
 */
export const tagIdsYearNameWithoutSegment = byId(({ name }) => name.replace(/^Turmas Mistas.*/, 'Turmas Mistas'));
/**
 * Lookup from name to id, so names must be unique: of two rows with the same name, the later would
 * win. Keys must match to the character, including the signs in "9° ano" and "1ª série".
 */
export const yearTagIds: Record<string, string> = Object.fromEntries(schoolYears.map(({ id, name }) => [name, id]));
/** The multigrade year belongs to no segment, so its segment id is an empty text. */
export const schoolYearSegmentIdByYearId = byId(({ segment }) => segment);
/**
 * Years without a group appear in none of these lists. A new group name in the table must be added
 * here as well, or its years are left out.
 */
export const schoolYearIdsBySegmentShortNames: Record<string, string[]> = Object.fromEntries(
  ['EI', 'EF1-5', 'EF6-7', 'EF8-9', 'EM'].map((name) => [
    name,
    idsOf(schoolYears.filter(({ group }) => group === name)),
  ]),
);
