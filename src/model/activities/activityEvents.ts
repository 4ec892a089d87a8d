export const HOMEWORK_EVENTS = {
  CreationOpened: { Mixpanel: 'Homework CreationOpened', Intercom: 'Homework CreationOpened' },
  ConfigurationStepOpened: {
    Mixpanel: 'Homework ConfigurationStepOpened',
    Intercom: 'Homework ConfigurationStepOpened',
  },
  Scheduled: { Mixpanel: 'Homework Scheduled', Intercom: 'Homework Scheduled' },
  Ended: { Mixpanel: 'Homework Ended', Intercom: 'Ended homework' },
  DeliveryAfterDeadline: 'Homework - Student tried to submit after deadline',
  DeliveryConnectionError: 'Homework - Student had a connection error',
  DeliveryFinished: 'Homework - Student finished homework delivery',
  DeliveryStarted: 'Homework - Student started homework delivery',
  DeliveryUnexpectedError: 'Homework - Student had an unexpected error',
  DeliveryActivityNotFoundError: 'Activity DeliveryFailedDueToActivityNotFound',
  ExerciseSolutionRated: 'Solution rating - saved rating',
  InvalidPhotoDeliveryTrial: 'Homework - Student tried to submit an invalid photo',
  NotDeliveredPoppedUp: 'Homework - Homework not delivered popup',
  ReportViewed: 'Activity - Student viewed activity report',
  Revisited: 'Homework - Student revisited homework',
  Started: 'Homework - Student started homework',
  StudentPressedChapterHelpButton: 'Homework - Student pressed ChapterHelpButton',
  SideBarToggled: 'ActivitySidebar Toggled',
  ActivityAlreadyDeliveredError: 'Homework DeliveryFailedDueToRepeatedDelivery',
  UnknownForbiddenError: 'Homework DeliveryFailedDueToUnknownForbiddenError',
  OpenedCover: 'Activity OpenedCover',
  OpenedUnansweredQuestionsReport: 'Homework -  Unanswered questions report opened',
  StudentUnansweredQuestionPressed: 'Homework - Student pressed unanswered question',
  SetFullyGraded: 'Homework - Set fully graded',
};

export const HOMEWORK_REPORT_EVENTS = {
  Viewed: { Mixpanel: 'HomeworkReport Viewed', Intercom: 'Viewed homework report' },
};

export const HOMEWORK_DRAFT_EVENTS = {
  Created: { Mixpanel: 'HomeworkDraft Created' },
  Edited: { Mixpanel: 'HomeworkDraft Edited' },
  Opened: { Mixpanel: 'HomeworkDraft Opened' },
  FilteredExercises: { Mixpanel: 'HomeworkDraft FilteredExercises', Intercom: 'HomeworkDraft FilteredExercises' },
};

export const EXAM_EVENTS = {
  Created: 'Exam Created',
  DraftCreated: 'Exam DraftCreated',
  DraftEdited: 'Exam DraftEdited',
  ConfigurationStepOpened: 'Exam ConfigurationStepOpened',
  CreationOpened: 'Exam CreationOpened',
  Exported: 'Exam Exported',
  RemovedDetected: 'Exam RemovedDetected',
  Reopened: 'Exam Reopened',
  Scheduled: 'Exam Scheduled',
  AnswersSyncFailed: 'ActivityAnswersSync Failed',
  AnswersSyncFinished: 'ActivityAnswersSync Finished',
  Expired: 'Activity Expired',
  DeviceChangeRequested: 'Exam DeviceChangeRequested',
  DeviceConflict: 'Exam DeviceConflictDetected',
};

export const ASSIGNMENTS_EVENTS = {
  CreationOpened: 'Assignment CreationOpened',
  EditingOpened: 'Assignment EditingOpened',
  Saved: { Mixpanel: 'Assignment Saved', Intercom: 'Assignment Saved' },
  Edited: 'Assignment Edited',
  SavingError: 'Assignment SavingError',
  EditingError: 'Assignment EditingError',
  CreationClosed: 'Assignment CreationClosed',
  EditingClosed: 'Assignment EditingClosed',
  FeedbackCommentSaved: 'Assignment FeedbackCommentSaved',
  FeedbackSaved: 'Assignment FeedbackSaved',
  FeedbackPublished: 'Assignment FeedbackPublished',
  FeedbackGradeSelected: 'Assignment FeedbackGradeSelected',
  FeedbackGradeDeleted: 'Assignment FeedbackGradeDeleted',
  TeacherReportViewed: 'Assignment TeacherReportViewed',
  DraftCreated: 'Assignment DraftCreated',
  DraftEdited: 'Assignment DraftEdited',
  MissingScheduleModal: 'Assignment MissingScheduleModal',
  AttachmentOpened: 'Assignment AttachmentOpened',
  DeliveryAfterDeadline: 'Assignment DeliveryAfterDeadline',
  DeliveryConnectionError: 'Assignment DeliveryConnectionError',
  DeliveryStarted: 'Assignment DeliveryStarted',
  DeliveryFinished: 'Assignment DeliveryFinished',
  DeliveryUnexpectedError: 'Assignment DeliveryUnexpectedError',
  ReportViewed: 'Assignment ReportViewed',
  Revisited: 'Assignment Revisited',
  Started: 'Assignment Started',
  NotDeliveredPoppedUp: 'Assignment NotDeliveredPopedUp',
};

export const ACTIVITY_EVENTS = {
  AccessConfigurationEdited: 'Activity AccessConfigurationEdited',
  ActivityCopyCreated: 'Activity CopyCreated',
  BundleNotCreatedError: 'Activity BundleNotCreatedError',
  Deleted: 'Activity Deleted',
  DeliveredWithBlankAnswers: 'Activity DeliveredWithBlankAnswers',
  EditingModeOpened: 'Activity EditingModeOpened',
  EndedPrematurely: 'Activity EndedPrematurely',
  Exported: 'Activity Exported',
  MismatchedAnswers: 'Activity MismatchedAnswersError',
  MissingScheduleModal: 'Activity MissingScheduleModal',
  SchedulingCopy: 'Activity SchedulingCopied',
  DeliveryPressed: 'Activity DeliveryPressed',
  ActivityRescheduled: { Mixpanel: 'Activity Rescheduled', Intercom: 'Rescheduled Activity' },
};

export const ACTIVITY_DRAFT_EVENTS = {
  Deleted: 'ActivityDraft Deleted',
};

export const ACTIVITY_LISTING_EVENTS = {
  SyllabusActivityListOpened: 'Homework Index - Opened syllabus homework list',
  SyllabusActivityListSyllabusChanged: 'Syllabus homework list - Changed Syllabus',
  SyllabusActivityListClosed: 'Syllabus homework list - Close',
  HomeworkSpotlightOpened: 'Homework Index - Opened due soon list',
  ActivitySpotlightOpened: 'ActivitySpotlight Opened',
};
