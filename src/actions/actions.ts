/**
 * A list of most actions that screens dispatch, to find one by its name. The app never imports this file, since that
 * would load all actions at once. It imports each action from its own file.
 */

export * from '@/actions/answers/answers';
export * from '@/actions/answers/chapterAnswersSync';
export * from '@/actions/answers/photoUpload';
export { purgeCache } from '@/offline/collectionReplies';
export * from '@/offline/loadChapterForCollection';
export { loadCollections } from '@/offline/loadCollections';
export * from '@/offline/pinChapter';
export * from '@/offline/refreshChapter';
export { resetChapterSync, syncMandatoryChapters } from '@/offline/syncMandatoryChapters';
export { resetNotification, triggerNotification } from '@/store/notifications/notification';
export * from './activities/activities';
export * from './activities/activityChanges';
export * from './activities/activityReport';
export * from './activities/activitySchedules';
export * from './activities/activitySync';
export * from './activities/deleteHomework';
export * from './activities/homeworkFeedback';
export * from './activities/homeworkFilter';
export * from './answers/submitHomeworkAnswers';
export * from './appVersion';
export * from './chapterProgress';
export * from './chapterRatings';
export * from './comments';
export * from './contentReports';
export * from './exams';
export * from './exportChapterToDrive';
export * from './features';
export * from './fontScale';
export * from './googleDrive/googleAuth';
export * from './helpedMes';
export * from './initialData';
export * from './invitations';
export * from './loggedUserMemberships';
export * from './login';
export * from './materials';
export * from './memberships';
export * from './noConnection';
export * from './onboarding';
export * from './passwordReset';
export * from './portfolioPosts';
export * from './profile';
export * from './ratings';
export * from './saveMaterial';
export * from './schoolYear';
export * from './signup';
export * from './studentGroupMembers';
export * from './studyPlan';
export * from './subjects';
export * from './switchMembership';
export * from './syllabi';
export * from './tags';
