import { schoolClassTagKind, unitTagKind } from '@/model/tags/tagKinds';
import {
  getSyllabiUnitList,
  getSyllabusSortedStudentGroupShortNames,
  getSyllabusStudentGroupsTagsByKindName,
  getSyllabusUnit,
} from './classes';
import { makeStudentGroup, makeSyllabus } from './fixtures';

const turma = (name: string) => ({ id: name, name, kindId: schoolClassTagKind });
const centro = { id: 'u', name: 'Centro', kindId: unitTagKind };
const tagsById = { u: centro, A: turma('A'), B: turma('B') };

it('names classes by their tags and leaves out those with an unknown one', () => {
  const syllabus = makeSyllabus({
    studentGroups: [
      ['A', 'gone'],
      ['B', 'u'],
    ],
  });
  const tagKindsById = {
    [schoolClassTagKind]: { id: schoolClassTagKind, name: 'Turma' },
    [unitTagKind]: { id: unitTagKind, name: 'Unidade' },
  };
  expect(getSyllabusStudentGroupsTagsByKindName(syllabus, tagsById, tagKindsById)).toEqual([
    { Turma: [tagsById.B], Unidade: [centro] },
  ]);
  expect(getSyllabusStudentGroupsTagsByKindName(syllabus, tagsById, {})).toEqual([]);
  expect(getSyllabusUnit(syllabus, tagsById)).toBe(centro);
  expect(getSyllabusUnit(makeSyllabus(), tagsById)).toBeNull();
});

it('sorts class names by character', () => {
  const joinedStudentGroups = [[turma('Turma 2')], [turma('Turma 10')], [turma('A')]];
  expect(getSyllabusSortedStudentGroupShortNames({ joinedStudentGroups })).toEqual(['A', 'Turma 10', 'Turma 2']);
});

it('lists the school units of the classes that are known', () => {
  const groups = { a: makeStudentGroup(), b: makeStudentGroup({ schoolUnit: null }), c: makeStudentGroup() };
  expect(getSyllabiUnitList(makeSyllabus({ studentGroupIds: ['a', 'b', 'c', 'd'] }), groups)).toEqual(
    new Set(['Centro']),
  );
  expect(getSyllabiUnitList(makeSyllabus({ studentGroupIds: ['b', 'd'] }), groups)).toBeNull();
});
