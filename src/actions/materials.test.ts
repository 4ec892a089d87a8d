/*
 * Runs the material actions through a pretend school and compares two places: the records that the
 * school holds and the chapter lists in the app's state. The first test takes one material through
 * its whole life, with faults set between the steps, so its order matters: each part starts from
 * what the last one left. The second checks that a view reaches the school just once.
 */
import { makeExtraContent } from '@/actions/testing/makeExtraContent';
import { type App, find, openAs } from '@/actions/testing/openAs';
import { removeExtraContent, saveExtraContent, saveExtraContentView, updateExtraContent } from './materials';

jest.mock('@/store/persistence/storages', () => jest.requireActual('@/actions/testing/pretendStorages'));

const placeIn = ({ school }: App) => ({
  syllabusId: find(school.state.syllabi, { display_name: 'Ciências 6º ano' }).id,
  chapterId: 'chapter',
  studentGroupIds: [find(school.state.studentGroups, { name: '6º A' }).id],
});

test('a material is written, changed and deleted by its teacher', async () => {
  const app = await openAs('caio');
  const { dispatch, getState, school } = app;
  const atSchool = () => school.state.extraContents.flatMap(({ title }) => (/^Saída/.test(title) ? [title] : []));
  expect(await dispatch(saveExtraContent(makeExtraContent(placeIn(app))))).toMatchObject({ title: 'Saída' });

  const { id } = find(school.state.extraContents, { title: 'Saída' });
  const content = makeExtraContent({ ...placeIn(app), id, title: 'Saída às dez' });
  await dispatch(updateExtraContent(content));
  expect(atSchool()).toEqual(['Saída às dez']);

  // Two failures, one for the update and one for the delete below. Both must reach the caller and
  // leave the school's title as it was.
  school.control.fault({ kind: 'fail', status: 500, path: '/extra-contents', times: 2 });
  const later = { ...content, title: 'Saída ao meio-dia' };
  await expect(dispatch(updateExtraContent(later))).rejects.toMatchObject({ status: 500 });
  await expect(dispatch(removeExtraContent(content))).rejects.toMatchObject({ status: 500 });
  expect(atSchool()).toEqual(['Saída às dez']);
  // Here the school does delete the material, but the app hears nothing, so the two sides differ
  // until the next attempt.
  school.control.fault({ kind: 'lose reply', path: '/extra-contents', times: 1 });
  await expect(dispatch(removeExtraContent(content))).rejects.toThrow();
  expect(atSchool()).toEqual([]);
  const held = () => getState().chapterExtraContents[content.syllabusId]?.chapter?.data;
  expect(held()).toHaveLength(1);
  // The school answers that it has no such material.
  await dispatch(removeExtraContent(content));
  expect(held()).toEqual([]);
});

test('a material counts as seen once', async () => {
  const app = await openAs('lia');
  const { dispatch, school, user } = app;
  const { studentGroupIds } = placeIn(app);
  const { id, viewers_membership_ids } = find(school.state.extraContents, { student_group_ids: studentGroupIds });
  // Emptied in place, because this is the school's own array. The check below reads the same array
  // after the school has added to it.
  viewers_membership_ids.splice(0);
  await dispatch(saveExtraContentView(makeExtraContent({ id })));
  // An empty view object is enough to count as seen, so this call sends nothing and the school
  // receives one request in all.
  await dispatch(saveExtraContentView(makeExtraContent({ id, studentExtraContentView: {} })));
  expect(viewers_membership_ids).toEqual([user.membershipId]);
  expect(school.control.received()).toHaveLength(1);
});
