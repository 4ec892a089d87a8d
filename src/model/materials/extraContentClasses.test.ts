import { doesExtraContentBelongToStudentGroup } from './extraContentClasses';

it.each([
  ['names it', { studentGroupIds: ['7A', '7B'], tagIds: [] }, true],
  ['names others, whatever its tags', { studentGroupIds: ['7B'], tagIds: [['a', 'b']] }, false],
  ['names it by tags, in any order', { studentGroupIds: [], tagIds: [['c'], ['b', 'a', 'a']] }, true],
  ['names a tag more', { tagIds: [['a', 'b', 'c']] }, false],
  ['names no class at all', { studentGroupIds: null, tagIds: null }, false],
])('a material that %s', (_, material, isOfClass) => {
  expect(doesExtraContentBelongToStudentGroup(material, '7A', ['a', 'b'])).toBe(isOfClass);
});
