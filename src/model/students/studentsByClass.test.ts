import { schoolClassTagKind } from '@/model/tags/tagKinds';
import { makeMember } from './fixtures';
import {
  getStudentsByStudentGroupName,
  getStudentsBySyllabusStudentGroups,
  getStudentsBySyllabusStudentGroupsTagsShortName,
  getStudentsByYearIdAndGroupName,
} from './studentsByClass';

const ana = makeMember('ana', { studentGroupIds: ['g2', 'g1'], tagIds: ['x', 'y'] });
const bia = makeMember('bia', { studentGroupIds: ['g3'], tagIds: ['x'] });
const students = [ana, bia];
const groups = [
  { id: 'g1', name: 'B' },
  { id: 'g2', name: '101' },
  { id: 'g3', name: 'B' },
  { id: 'g4', name: 'C' },
];

it('groups by class in the order of the classes, empty ones included', () => {
  expect([...getStudentsByStudentGroupName(students, groups)]).toEqual([
    ['B', [ana, bia]],
    ['101', [ana]],
    ['C', []],
  ]);
  expect([...getStudentsBySyllabusStudentGroups(students, { studentGroupIds: ['g3', 'g4'] })]).toEqual([
    ['g3', [bia]],
    ['g4', []],
  ]);
  expect(getStudentsByStudentGroupName([], groups).size).toBe(0);
});

it('groups by the tags of a class, which must all be known and there once', () => {
  const [x, y] = ['x', 'y'].map((id) => ({ id, name: id, kindId: schoolClassTagKind }));
  const joinedStudentGroups = [[x], [x, y], [x, undefined, undefined], [y, y], []];
  expect([...getStudentsBySyllabusStudentGroupsTagsShortName(students, { joinedStudentGroups })]).toEqual([
    ['x', [ana, bia]],
    ['x y', [ana]],
    ['y y', []],
    ['', []],
  ]);
});

it('files a student once under each school year and class name', () => {
  const syllabi = [
    { schoolYearId: '7', studentGroupIds: ['g1', 'g3'] },
    { schoolYearId: '7', studentGroupIds: ['g1', 'gone'] },
    { schoolYearId: '8', studentGroupIds: ['g1'] },
  ];
  const groupsById = Object.fromEntries(groups.map((group) => [group.id, group]));
  expect(getStudentsByYearIdAndGroupName(students, syllabi, groupsById)).toEqual(
    new Map([
      ['7', new Map([['B', [ana, bia]]])],
      ['8', new Map([['B', [ana]]])],
    ]),
  );
});
