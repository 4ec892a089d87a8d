import { sortBy } from 'es-toolkit';
import type { StudentGroup } from '@/model/records/studentGroup';
import type { TagData } from '@/model/records/tags';
import {
  multigradeSchoolYearId,
  orderedYearTagIds,
  orderedYearTagIdsWithoutSpecial,
  schoolYearSegmentIdByYearId,
  specialSchoolYearIds,
  tagIdsOrdinalYearNumber,
  tagIdsYearName,
} from './schoolYears';
import { schoolClassTagKind, shiftTagKind, unitTagKind, yearTagKind } from './tagKinds';

/** Organisations name their classes with tags: each class has a list of tags, at most one of each kind. */
export type TagsById = Readonly<Record<string, TagData>>;

/** The tags of one class. Undefined stands for a tag that is not known. */
type ClassTags = readonly (TagData | undefined)[];

const mixedClassesIds = ['10000000000178971', '5694015311708160', multigradeSchoolYearId];

const schoolYearColors: Readonly<Record<string, string>> = {
  '10000000000177719': '#EF749E',
  '10000000000177721': '#27AE60',
  '10000000000177722': '#3498DB',
  '10000000000177723': '#786FA6',
  '10000000000177724': '#D35400',
  '10000000000177725': '#E66767',
  '10000000000177726': '#16A085',
  '10000000000177727': '#546DE5',
  '6312731120500736': '#34495E',
  '5186831213658112': '#740136',
  '5122011567226880': '#6A1B9A',
  '5075454121738240': '#F4511F',
  '5194957291782144': '#6767E6',
  '10000000000178971': '#982364',
  '5749781167079424': '#38006B',
  '5677350838599680': '#00796B',
  '5716606839685120': '#E11B50',
  '5657903226683392': '#6146F1',
};

export const notSuggestedChaptersTagColor = '#D52A9F';

export const isSchoolUnitTag = isOfKind(unitTagKind);
export const isSchoolYearTag = isOfKind(yearTagKind);
export const isSchoolClassTag = isOfKind(schoolClassTagKind);
export const isSchoolShiftTag = isOfKind(shiftTagKind);

function isOfKind<Kind extends string>(kindId: Kind) {
  return (tag: TagData | null | undefined): tag is TagData & { kindId: Kind } => tag?.kindId === kindId;
}

/** The empty text for an id that is no school year. */
export function getYearName(schoolYearId: string) {
  return tagIdsYearName[schoolYearId] ?? '';
}

/** The word for a school year: "ano" as in "9° ano", or "série" as in "1ª série". */
export function getSchoolYearKindName(schoolYearId: string) {
  return getYearName(schoolYearId).split(' ')[1] === 'série' ? 'série' : 'ano';
}

/** Whether the id stands for "Turmas Mistas - EFAF", "Turmas Mistas - EM" or multigrade classes. */
export function isSchoolYearOther(schoolYearId: string) {
  return mixedClassesIds.includes(schoolYearId);
}

/** "o 9° ano", "a 1ª série". The names for which `isSchoolYearOther` is true have no article. */
export function getYearNameWithDefiniteArticle(schoolYearId: string) {
  const name = getYearName(schoolYearId);
  if (!name || isSchoolYearOther(schoolYearId)) return name;
  return `${name.includes('ª') ? 'a' : 'o'} ${name}`;
}

export function getSchoolYearTagColor(schoolYearId: string) {
  return schoolYearColors[schoolYearId] ?? null;
}

export function findSchoolYearTagAmongTagIds(tagIds: readonly string[]) {
  return tagIds.find((id) => id in tagIdsYearName);
}

/**
 * Whether the two years are neighbours, in either order. Special years, such as "Pré-Vestibular", have a place in the
 * order here, unlike in `areSchoolYearsEqualOrSuccessive`.
 */
export function areAdjacentSchoolYears(first: string, second: string) {
  const place = orderedYearTagIds.indexOf(first);
  return place >= 0 && [orderedYearTagIds[place - 1], orderedYearTagIds[place + 1]].includes(second);
}

/** Whether the second school year is the same as the first, or comes right after it. */
export function areSchoolYearsEqualOrSuccessive(first: string, second: string) {
  const changesSegment = schoolYearSegmentIdByYearId[first] !== schoolYearSegmentIdByYearId[second];
  if (specialSchoolYearIds.includes(second) && changesSegment) return false;
  // Special years have no place in the order and count as -1, just before the first year.
  const distance = orderedYearTagIdsWithoutSpecial.indexOf(second) - orderedYearTagIdsWithoutSpecial.indexOf(first);
  return distance === 0 || distance === 1;
}

/** The name of a class without its school year. */
export function getTagGroupName(classTags: ClassTags) {
  return classTags.flatMap((tag) => (tag && !isSchoolYearTag(tag) ? tag.name : [])).join(' ');
}

/** The class's own name when it has one, else one made of its tags: "7° A". */
export function getStudentGroupShortName(
  classTags: ClassTags,
  studentGroup?: Partial<Pick<StudentGroup, 'name'>> | null,
) {
  if (studentGroup?.name) return studentGroup.name;
  const year = classTags.find(isSchoolYearTag);
  const label = year && (tagIdsOrdinalYearNumber[year.id] ?? year.name);
  const rest = getTagGroupName(classTags);
  return label ? `${label} ${rest}` : rest;
}

export function sortIdsByTagName(tagIds: readonly string[], tagsById: TagsById) {
  const named = tagIds.map((id) => ({ id, name: tagsById[id]?.name }));
  return sortBy(named, ['name']).map(({ id }) => id);
}

export function getSchoolClassTags(tagsById: TagsById) {
  return Object.values(tagsById).filter(isSchoolClassTag);
}

export function getSchoolYearTags(tagsById: TagsById) {
  return Object.values(tagsById).filter(isSchoolYearTag);
}

export function hasSchoolClassTag(tagIds: readonly string[], tagsById: TagsById) {
  return tagIds.some((id) => isSchoolClassTag(tagsById[id]));
}

/** True when one of the lists holds all the ids. */
export function listOfTagIdsContainsTagIds(lists: readonly (readonly string[])[], tagIds: readonly string[]) {
  return lists.some((list) => tagIds.every((id) => list.includes(id)));
}

/** The school units among `tagIds`. If no ids are given, all units of the organisation. */
export function getUnitTags(tagsById: TagsById, tagIds: readonly string[] = []) {
  const tags = tagIds.length > 0 ? tagIds.map((id) => tagsById[id]) : Object.values(tagsById);
  return tags.filter(isSchoolUnitTag);
}

export function getUnitTagByName(tags: readonly TagData[], name: string) {
  return tags.find((tag) => isSchoolUnitTag(tag) && tag.name === name);
}
