import { saveChapterAnswer } from '@/actions/answers/answers';
import { loadChapterAnswers, syncChapterAnswers } from '@/actions/answers/chapterAnswersSync';
import { submitHomeworkAnswers } from '@/actions/answers/submitHomeworkAnswers';
import { makeActivity } from '@/model/activities/fixtures';
import { makeInterval, makeSyllabus } from '@/model/syllabi/fixtures';
import type { Deferred } from '@/store/deferredActions';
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
import { DEPRECATED_deleteChapterProgress } from './chapterProgress';
import { createChapterRating } from './chapterRatings';
import { createSaveCommentMiddleware, deleteComment } from './comments';
import { deleteHomework } from './deleteHomework';
import { changeExamDevice, finishActivity, startExam, syncExam } from './exams';
import { deleteHelpedMe, fetchHelpedMes } from './helpedMes';
import { deleteHighlight } from './highlights';
import { submitHomeworkFeedback } from './homeworkFeedback';
import { checkIfEmailExists, fetchInviteInfo, isUsernameAvailable } from './invitations';
import { removeExtraContent, saveExtraContentView, updateExtraContent } from './materials';
import { editSchoolUnit, saveMembershipUpdate } from './memberships';
import { markOnboardingAsViewed } from './onboarding';
import { getPasswordResetLink } from './passwordReset';
import { joinStudentGroup } from './profile';
import { signinWithMembershipToken, signupWithMembershipToken, signupWithTokenEmailAndPassword } from './signup';
import { addStudentsToStudentGroup, removeStudentsFromStudentGroup } from './studentGroupMembers';
import { markActivityAsDone } from './studyPlan';
import { exportSyllabusToDrive, saveSyllabus } from './syllabi';
import { makeExtraContent } from './testing/makeExtraContent';
import { type App, openAs } from './testing/openAs';

jest.mock('@/store/persistence/storages', () => jest.requireActual('./testing/pretendStorages'));

const date = new Date();
const interval = makeInterval();
const question = {
  exerciseId: 'e',
  questionId: null,
  choiceId: null,
  photoURIs: [],
  textAnswer: 'Sim',
  attachments: [],
};
const chapter = { collectionId: 'k', chapterId: 'c', syllabusId: 's' };
const comment = { commentId: 'c', commentThreadsResourceId: 't', syllabusId: 's' };
const feedback = { homeworkFeedbacks: [], publish: false, fetchHomeworkReportOnSuccess: false };
const progress = { chapterId: 'c', syllabusId: 's', checkInDate: null, checkOutDate: null };

/** All that puts an id into an address. */
const creators: Record<string, (id: string, app: App) => Deferred> = {
  addStudentsToStudentGroup:
    (id, { user }) =>
    () =>
      addStudentsToStudentGroup(id, [], user),
  changeActivityIntendedSituation: (id) => changeActivityIntendedSituation(id, 'home'),
  changeExamDevice: (id) => changeExamDevice(id),
  checkIfEmailExists: (id) => checkIfEmailExists(id),
  createActivityCopy: (id) => createActivityCopy(id),
  'createChapterRating, chapter': (id) => createChapterRating({ ...chapter, chapterId: id }),
  'createChapterRating, collection': (id) => createChapterRating({ ...chapter, collectionId: id }),
  createSaveCommentMiddleware:
    (id, { user }) =>
    () =>
      createSaveCommentMiddleware(() => {}, user)({ ...comment, id, text: id }),
  'deleteComment, comment': (id) => deleteComment({ ...comment, commentId: id }),
  'deleteComment, syllabus': (id) => deleteComment({ ...comment, syllabusId: id }),
  'deleteComment, thread': (id) => deleteComment({ ...comment, commentThreadsResourceId: id }),
  deleteHelpedMe: (id, { dispatch, user }) => {
    const mark = { id, homeworkId: 'h', exerciseId: 'e', cardId: 'c', memberId: user.membershipId };
    dispatch({ type: 'HELPED_MES_FOR_HOMEWORK_FETCH_SUCCESS', homeworkId: 'h', helpedMes: [mark] });
    return deleteHelpedMe('h', 'e', 'c');
  },
  deleteHighlight: (id, { dispatch }) => {
    const place = {
      ...chapter,
      syllabusInterval: interval,
      highlightedPart: null,
      initialIndex: null,
      finalIndex: null,
    };
    dispatch({ type: 'CREATE_CHAPTER_HIGHLIGHT', highlightId: id, ...place, content: '', color: '', shared: false });
    return deleteHighlight({ id });
  },
  deleteHomework: (id) => deleteHomework(makeActivity({ id })),
  DEPRECATED_deleteChapterProgress: (id) => DEPRECATED_deleteChapterProgress({ ...progress, id }),
  editActivityAccessConfiguration: (id) => editActivityAccessConfiguration(id, 'no_access'),
  editActivitySchedule: (id) => editActivitySchedule(id, date, date),
  editSchoolUnit: (id) => editSchoolUnit(id, [], 2026),
  exportActivity: (id) => exportActivity(id, 'drive token'),
  exportSyllabusToDrive: (id) => exportSyllabusToDrive(id, 'drive token'),
  extendActivitySchedule: (id) => extendActivitySchedule(makeActivity({ id }), date, date, []),
  fetchActivityReport: (id) => fetchActivityReport(id),
  fetchHelpedMes: (id) => fetchHelpedMes(id),
  fetchInviteInfo: (id) => fetchInviteInfo(id),
  finishActivity: (id) => finishActivity(id),
  getPasswordResetLink: (id) => getPasswordResetLink(id),
  isUsernameAvailable: (id) => () => isUsernameAvailable(id),
  joinStudentGroup: (id, { user }) => joinStudentGroup(id, user),
  loadChapterAnswers: (id) => loadChapterAnswers(id),
  'markActivityAsDone, activity': (id) => markActivityAsDone('plan', id, interval),
  'markActivityAsDone, plan': (id) => markActivityAsDone(id, 'activity', interval),
  markOnboardingAsViewed: (id) => markOnboardingAsViewed(id),
  prematurelyEndActivity: (id) => prematurelyEndActivity(makeActivity({ id })),
  removeExtraContent: (id) => removeExtraContent(makeExtraContent({ id })),
  removeStudentsFromStudentGroup:
    (id, { user }) =>
    () =>
      removeStudentsFromStudentGroup(id, [], user),
  reopenExam: (id) => reopenExam(makeActivity({ id }), date, []),
  saveExtraContentView: (id) => saveExtraContentView(makeExtraContent({ id })),
  saveMembershipUpdate: (id) => saveMembershipUpdate(id, { fullName: 'Ana', roles: [] }),
  saveSyllabus: (id) => saveSyllabus(makeSyllabus({ id })),
  setActivityFullyGraded: (id) => setActivityFullyGraded(id, true),
  signinWithMembershipToken: (id) => signinWithMembershipToken(id, 'a@x.example', 'segredo'),
  signupWithMembershipToken: (id) => signupWithMembershipToken(id, 'a@x.example', 'segredo', 'Ana'),
  signupWithTokenEmailAndPassword: (id) => signupWithTokenEmailAndPassword({ token: id, username: 'lia' }),
  startExam: (id) => startExam(id),
  submitHomeworkAnswers: (id) => submitHomeworkAnswers(id, {}),
  submitHomeworkFeedback: (id) => submitHomeworkFeedback({ ...feedback, homeworkId: id }),
  'syncChapterAnswers, chapter': (id, { dispatch }) => {
    dispatch(saveChapterAnswer({ ...question, activityId: id }));
    return syncChapterAnswers();
  },
  syncExam: (id) => syncExam(id),
  unlockExam: (id) => unlockExam(makeActivity({ id }), []),
  updateExtraContent: (id) => updateExtraContent(makeExtraContent({ id })),
};

test.each(Object.entries(creators))('no id leads %s to another address', async (_, create) => {
  const app = await openAs('caio');
  const ask = async (id: string) => {
    app.school.control.clear();
    await Promise.resolve()
      .then(() => app.dispatch(create(id, app)))
      .catch(() => undefined);
    await app.settle();
    return app.school.control.received().map(({ address }) => address);
  };
  const [plain = ''] = await ask('PLAIN');
  expect(plain).toContain('/PLAIN');
  // Before a change is repeated the school is read, and after one that failed.
  const isRead = (address: string) => /\/all-i-have-access|\/homeworks\/h\/helped-mes$/.test(address);
  const change = async (id: string) => (await ask(id)).filter((address) => !isRead(address));
  for (const id of ['', '.', '..']) expect(await change(id)).toEqual([]);
  for (const id of ['a/b', '../x', 'a?b=1', 'a#b', '%2e%2e']) {
    expect([...new Set(await change(id))]).toEqual([plain.replace('PLAIN', encodeURIComponent(id))]);
  }
});
