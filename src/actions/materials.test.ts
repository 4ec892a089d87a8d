import { makeExtraContent } from '@/actions/testing/makeExtraContent';
import { type App, find, openAs } from '@/actions/testing/openAs';
import { createComment } from '@/model/comments/commentThreadUtils';
import { type CommentSubmissionAction, createSaveCommentMiddleware, deleteComment } from './comments';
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
  await dispatch(saveExtraContent(makeExtraContent(placeIn(app))));
  expect(getState().extraContentFormSubmissionStatus).toBe('SUCCESS');

  const { id } = find(school.state.extraContents, { title: 'Saída' });
  const content = makeExtraContent({ ...placeIn(app), id, title: 'Saída às dez' });
  await dispatch(updateExtraContent(content));
  expect(atSchool()).toEqual(['Saída às dez']);

  school.control.fault({ kind: 'fail', status: 500, path: '/extra-contents', times: 2 });
  await dispatch(updateExtraContent({ ...content, title: 'Saída ao meio-dia' }));
  expect(getState().extraContentFormSubmissionStatus).toBe('FAILED');
  expect(await dispatch(removeExtraContent(content))).toMatchObject({ data: { extraContent: content } });
  expect(atSchool()).toEqual(['Saída às dez']);
  school.control.fault({ kind: 'lose reply', path: '/extra-contents', times: 1 });
  await dispatch(removeExtraContent(content));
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
  viewers_membership_ids.splice(0);
  await dispatch(saveExtraContentView(makeExtraContent({ id })));
  await dispatch(saveExtraContentView(makeExtraContent({ id, studentExtraContentView: {} })));
  expect(viewers_membership_ids).toEqual([user.membershipId]);
  expect(school.control.received()).toHaveLength(1);
});

test('a comment whose reply was lost is there once after the retry', async () => {
  const app = await openAs('lia');
  const { dispatch, getState, school, user } = app;
  const { syllabusId, studentGroupIds } = placeIn(app);
  const heard: CommentSubmissionAction['type'][] = [];
  // As the send box does, which makes a new comment at every press.
  const write = (text: string) => {
    const place = { commentThreadsResourceId: 'thread', syllabusId, studentGroupId: studentGroupIds[0] };
    return createSaveCommentMiddleware(({ type }) => heard.push(type), user)(createComment({ ...place, text }));
  };
  const atSchool = () => school.state.comments.filter((comment) => comment.resource_thread_scope_id === 'thread');

  school.control.fault({ kind: 'lose reply', path: '/comments/', times: 1 });
  await write('Posso levar?');
  await write('Posso levar?');
  expect(atSchool()).toHaveLength(1);
  expect(heard).toEqual([
    'CREATE_COMMENT_REQUESTED',
    'CREATE_COMMENT_ERROR',
    'CREATE_COMMENT_REQUESTED',
    'CREATE_COMMENT_SUCCESS',
  ]);
  await write('Posso levar?');
  expect(atSchool()).toHaveLength(2);

  const commentId = atSchool()[0]?.comment_id ?? '';
  await dispatch(deleteComment({ commentId, commentThreadsResourceId: 'thread', syllabusId }));
  expect(atSchool().map(({ deleted }) => deleted)).toEqual([true, false]);
  expect(getState().commentDeletionStatus).toEqual({ [commentId]: 'SUCCESS' });
});
