import { extraContent, highlight, rating } from '../../../school/records/materials';
import { chapterHighlightAdapter } from './chapterHighlightAdapter';
import { extraContentAdapter } from './extraContentAdapter';
import { portfolioPostAdapter } from './portfolioPostAdapter';
import { ratingsAdapter } from './ratingsAdapter';

test.each([
  ['own', 'earlier', '2025-12-31T23:00:00Z', false],
  ['own', 'current', '2026-01-02T00:00:00Z', true],
  ["someone else's", 'earlier', '2025-12-31T23:00:00Z', true],
  ['own', 'unreadable', 'some day', true],
])('a shared highlight, %s and of an %s year (%s), is shown as shared: %s', (author, _, updated_at, shared) => {
  const interval = { startDate: new Date('2026-01-01T00:00:00Z') };
  const user = { membershipId: author === 'own' ? highlight.membership_id : 'another' };
  expect(chapterHighlightAdapter.fromRemote({ ...highlight, updated_at }, interval, user).shared).toBe(shared);
});

test('who saw a material is sent back only by those who were told', () => {
  const { viewers_membership_ids: _viewers, student_extra_content_view: _view, ...untold } = extraContent;
  const send = (json: object) =>
    JSON.parse(JSON.stringify(extraContentAdapter.toRemote(extraContentAdapter.fromRemote(json))));
  expect(Object.keys(send(untold))).not.toContain('viewers_membership_ids');
  expect(send({ ...untold, viewers_membership_ids: null })).toMatchObject({ viewers_membership_ids: null });
});

test('a material without a chapter is an announcement. It may have lost its author, and name its class by tags', () => {
  const sent = { ...extraContent, chapter_id: null, teacher_info: null, tag_ids: ['6', 'A'] };
  expect(extraContentAdapter.fromRemote(sent)).toMatchObject({
    isAnnouncement: true,
    tagIds: [['6', 'A']],
    teacherName: '',
    teachersPictureUri: null,
  });
});

test('a change of one field of a post sends that field', () => {
  expect(JSON.stringify(portfolioPostAdapter.toPatchableRemote({ title: 'Vulcão' }))).toBe('{"title":"Vulcão"}');
});

test('a rating names what was rated', () => {
  expect(ratingsAdapter.singleFromRemote({ ...rating, key: 'a/b/c/d' })).toMatchObject({
    type: 'solutionRating',
    syllabusId: 'a',
    chapterId: 'b',
    exerciseId: 'c',
    questionId: 'd',
  });
  expect(ratingsAdapter.singleFromRemote({ ...rating, type: 'video_rating', key: 'a/b/v' })).toMatchObject({
    type: 'videoRating',
    videoId: 'v',
  });
  expect(() => ratingsAdapter.singleFromRemote({ ...rating, type: 'teacher_rating' })).toThrow(
    'RemoteRatingObject is either a video rating or a solution rating',
  );
  expect(() => ratingsAdapter.singleFromRemote({ ...rating, key: '//' })).toThrow('key');
});
