import { makeActivity } from '@/model/activities/fixtures';
import type { ChapterProgressData } from '@/model/records/studentGroup';
import { deleteHomework } from './activities';
import {
  changeActivityIntendedSituation,
  createActivityCopy,
  editActivityAccessConfiguration,
  editActivitySchedule,
  exportActivity,
  extendActivitySchedule,
  prematurelyEndActivity,
  reopenExam,
  unlockExam,
} from './activityChanges';
import { fetchActivityReport, setActivityFullyGraded } from './activityReport';
import { chapterCheckIn, DEPRECATED_deleteChapterProgress } from './chapterProgress';
import { createChapterRating } from './chapterRatings';
import { createSaveCommentMiddleware, deleteComment } from './comments';
import { removeExtraContent, saveExtraContent, saveExtraContentView, updateExtraContent } from './extraContent';
import { submitHomeworkFeedback } from './homeworkFeedback';
import { addStudentsToStudentGroup, removeStudentsFromStudentGroup } from './studentGroupMembers';
import { makeExtraContent } from './testing/makeExtraContent';
import { type App, openAs } from './testing/openAs';

jest.mock('@/store/persistence/storages', () => jest.requireActual('./testing/pretendStorages'));

test('without an interval nothing is sent, and no screen waits for an outcome', async () => {
  const { dispatch, getState, school } = await openAs('caio', { hasInterval: false });
  const writes = [
    prematurelyEndActivity(makeActivity()),
    chapterCheckIn('c', 's', []),
    saveExtraContent(makeExtraContent()),
    createChapterRating({ chapterId: 'c', collectionId: 'k', syllabusId: 's' }),
  ];
  for (const write of writes) await expect(dispatch<Promise<unknown>>(write)).rejects.toThrow(/syllabus ?interval/i);
  expect(getState()).toMatchObject({
    homeworksEndStatus: { activity: 'error' },
    chapterProgressRequestInProgress: false,
    extraContentFormSubmissionStatus: 'FAILED',
  });
  expect(school.control.received()).toEqual([]);
});

const date = new Date();
const progress: ChapterProgressData = {
  id: '',
  chapterId: 'c',
  syllabusId: 's',
  checkInDate: null,
  checkOutDate: null,
};
const comment = { commentId: 'c', commentThreadsResourceId: 't', syllabusId: 's' };
const chapter = { collectionId: 'k', chapterId: 'c', syllabusId: 's' };
const feedback = { homeworkFeedbacks: [], publish: false, fetchHomeworkReportOnSuccess: false };

const writes: Record<string, (id: string, app: App) => unknown> = {
  deleteHomework: (id, { dispatch }) => dispatch(deleteHomework(makeActivity({ id }))),
  prematurelyEndActivity: (id, { dispatch }) => dispatch(prematurelyEndActivity(makeActivity({ id }))),
  editActivitySchedule: (id, { dispatch }) => dispatch(editActivitySchedule(id, date, date)),
  changeActivityIntendedSituation: (id, { dispatch }) => dispatch(changeActivityIntendedSituation(id, 'home')),
  editActivityAccessConfiguration: (id, { dispatch }) => dispatch(editActivityAccessConfiguration(id, 'no_access')),
  extendActivitySchedule: (id, { dispatch }) => dispatch(extendActivitySchedule(makeActivity({ id }), date, date, [])),
  reopenExam: (id, { dispatch }) => dispatch(reopenExam(makeActivity({ id }), date, [])),
  unlockExam: (id, { dispatch }) => dispatch(unlockExam(makeActivity({ id }), [])),
  createActivityCopy: (id, { dispatch }) => dispatch(createActivityCopy(id)),
  exportActivity: (id, { dispatch }) => dispatch(exportActivity(id, 'drive token')),
  fetchActivityReport: (id, { dispatch }) => dispatch(fetchActivityReport(id)),
  setActivityFullyGraded: (id, { dispatch }) => dispatch(setActivityFullyGraded(id, true)),
  submitHomeworkFeedback: (id, { dispatch }) => dispatch(submitHomeworkFeedback({ ...feedback, homeworkId: id })),
  DEPRECATED_deleteChapterProgress: (id, { dispatch }) =>
    dispatch(DEPRECATED_deleteChapterProgress({ ...progress, id })),
  'createChapterRating, collection': (id, { dispatch }) =>
    dispatch(createChapterRating({ ...chapter, collectionId: id })),
  'createChapterRating, chapter': (id, { dispatch }) => dispatch(createChapterRating({ ...chapter, chapterId: id })),
  updateExtraContent: (id, { dispatch }) => dispatch(updateExtraContent(makeExtraContent({ id }))),
  removeExtraContent: (id, { dispatch }) => dispatch(removeExtraContent(makeExtraContent({ id }))),
  saveExtraContentView: (id, { dispatch }) => dispatch(saveExtraContentView(makeExtraContent({ id }))),
  createSaveCommentMiddleware: (id, { user }) =>
    createSaveCommentMiddleware(() => {}, user)({ ...comment, id, text: id }),
  'deleteComment, comment': (id, { dispatch }) => dispatch(deleteComment({ ...comment, commentId: id })),
  'deleteComment, thread': (id, { dispatch }) => dispatch(deleteComment({ ...comment, commentThreadsResourceId: id })),
  'deleteComment, syllabus': (id, { dispatch }) => dispatch(deleteComment({ ...comment, syllabusId: id })),
  addStudentsToStudentGroup: (id, { user }) => addStudentsToStudentGroup(id, [], user),
  removeStudentsFromStudentGroup: (id, { user }) => removeStudentsFromStudentGroup(id, [], user),
};

test.each(Object.entries(writes))('no id leads %s to another address', async (_, write) => {
  const app = await openAs('caio');
  const ask = async (id: string) => {
    app.school.control.clear();
    await Promise.allSettled([write(id, app)]);
    await app.settle();
    return app.school.control.received().map(({ address }) => address);
  };
  const [plain = ''] = await ask('PLAIN');
  expect(plain).toContain('/PLAIN');
  for (const id of ['', '.', '..']) expect(await ask(id)).toEqual([]);
  for (const id of ['a/b', '../x', 'a?b=1', 'a#b', '%2e%2e']) {
    expect(await ask(id)).toEqual([plain.replace('PLAIN', encodeURIComponent(id))]);
  }
});
