/** The names of one event on the two services. A service without a name is told nothing. */
export type NameConfig = { Mixpanel?: string; Intercom?: string };

export const CHAPTER_RATING_EVENTS = {
  RatingStarted: 'ChapterRating Started',
  RatingSaved: 'ChapterRating Saved',
  RatingAbandoned: 'ChapterRating Abandoned',
  RatingFailed: 'ChapterRating Failed',
};

export const COLLECTION_CREDITS_EVENTS = {
  CollectionCreditsClicked: 'CollectionCredits ButtonClicked',
  CollectionCreditsView: 'CollectionCredits View',
};

export const CONTENT_REPORT_PROBLEM_EVENTS = {
  ExerciseReportStart: 'Exercise ContentReportStart',
  ChapterReportStart: 'Chapter ContentReportStart',
  ChapterReportSubmit: 'Chapter ContentReportSubmit',
  ExerciseReportSubmit: 'Exercise ContentReportSubmit',
};

export const AUTHORIAL_EXERCISE_EVENTS = {
  CreationOpened: 'AuthorialExercise CreationOpened',
  EditingOriginalOpened: 'AuthorialExercise EditingOriginalOpened',
  EditingCopyOpened: 'AuthorialExercise EditingCopyOpened',
  Saved: 'AuthorialExercise Saved',
  Updated: 'AuthorialExercise Updated',
  SavingError: 'AuthorialExercise SavingError',
  Discarded: 'AuthorialExercise Discarded',
  CreationClosed: 'AuthorialExercise CreationClosed',
  ImageUploadFailed: 'AuthorialExercise ImageUploadFailed',
};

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

export const PORTFOLIO_POST_EVENTS = {
  CodeSent: { Success: 'PortfolioPost PhoneUploadSucceeded', Failed: 'PortfolioPost PhoneUploadFailed' },
  Created: { Success: 'PortfolioPost CreateSucceeded', Failed: 'PortfolioPost CreateFailed' },
  Deleted: { Mixpanel: 'PortfolioPost Delete' },
  Edited: { Success: 'PortfolioPost EditSucceeded', Failed: 'PortfolioPost EditFailed' },
  OverviewAccessed: { Mixpanel: 'PortfolioPost OverviewAccessed' },
  Started: {
    CreatedStarted: 'PortfolioPost CreateStarted',
    OpenPhotoUploadModal: 'PortfolioPost OpenPhotoUploadModal',
  },
  VisibilityChanged: { Mixpanel: 'PortfolioPost VisibilityChanged' },
};

export const EXERCISE_EVENTS = {
  Answered: 'Exercise Answered',
  OpenPhotoUploadModal: 'Exercise OpenPhotoUploadModal',
  PhoneUploadSucceeded: 'Exercise PhoneUploadSucceeded',
  SolutionHidden: 'ExerciseSolution Hidden',
  SolutionShown: 'ExerciseSolution Shown',
};

export const DRAWING_QUESTION_EVENTS = {
  AnswerStartedOnActivity: 'DrawingQuestion AnswerStartedOnActivity',
  AnswerStartedOnChapter: 'DrawingQuestion AnswerStartedOnChapter',
};

export const CHAPTER_EVENTS = {
  LectureViewedFromCode: 'ChapterLecture Viewed From Code',
  LectureViewed: 'ChapterLecture Viewed',
  CardViewed: 'ChapterLectureCard Viewed',
  BonusViewed: 'BonusExercises Viewed',
  ChapterShowTeacherTip: 'ChapterShowTeacherTip View',
  ChapterExtraActivityBox: 'ChapterExtraActivityBox Viewed',
};

export const KAHOOT_EVENTS = {
  TeacherExclusiveKahootCellClicked: 'TeacherExclusiveKahootCell Clicked',
  StudentPracticeKahootCellClicked: 'StudentPracticeKahootCell Clicked',
};

export const PX_EVENTS = {
  Accessed: 'Provix Accessed',
};

export const STUDY_GUIDE_REPORT_EVENTS = {
  Opened: 'StudyGuideReport Opened',
  PeriodChanged: 'StudyGuideReport PeriodChanged',
};

export const STUDY_PLAN_EVENTS = {
  Opened: 'StudyPlan Opened',
  Created: 'StudyPlan Created',
};

export const STUDY_PLAN_ACTIVITY_EVENTS = {
  Opened: 'StudyPlanActivity Opened',
  MarkedAsDone: 'StudyPlanActivity MarkedAsDone',
};

export const STUDENT_PERFORMANCE_PANEL_EVENTS = {
  Opened: { Mixpanel: 'StudentPerformancePanelBySyllabus Opened' },
  PressedActivityTable: { Mixpanel: 'StudentPerformancePanelBySyllabus PressedActivityTable' },
  Refreshed: { Mixpanel: 'StudentPerformancePanelBySyllabus Refreshed' },
  Viewed: { Mixpanel: 'StudentPerformancePanelBySyllabus Viewed' },
  SortedActivityTable: { Mixpanel: 'StudentPerformancePanelBySyllabus SortedActivityTable' },
  DateIntervalChanged: { Mixpanel: 'StudentPerformancePanel DateIntervalChanged' },
  ToggleCollapsableView: { Mixpanel: 'StudentPerformancePanel ToggleCollapsableView' },
};

export const SCHOOL_YEAR_STUDENT_INDEX_EVENTS = {
  Viewed: { Mixpanel: 'SchoolYearStudentIndex Viewed' },
};

export const STUDENT_PERFORMANCE_PANEL_SPREADSHEET_EXPORT_EVENTS = {
  Success: { Mixpanel: 'StudentPerformancePanelSpreadsheetExport Success' },
  UnkownError: { Mixpanel: 'StudentPerformancePanelSpreadsheetExport UnkownError' },
};

export const STUDENT_PERFORMANCE_PANEL_BULK_PDF_EXPORT_EVENTS = {
  Request: { Mixpanel: 'StudentPerformancePanelBulkPdfExport Request' },
  Success: { Mixpanel: 'StudentPerformancePanelBulkPdfExport Success' },
  UnkownError: { Mixpanel: 'StudentPerformancePanelBulkPdfExport UnkownError' },
};

export const EXTRA_CONTENT_EVENTS = {
  SyllabusExtraContentOpened: 'SyllabusExtraContent Opened',
};

export const CONNECTION_STATUS_EVENTS = {
  connectionRestored: 'Internet ConnectionRestored',
  lostConnection: 'Internet ConnectionLost',
};

export const ONBOARDING_EVENTS = {
  dismiss: 'Onboarding Dismissed',
};

export const PLANNING_TAB_EVENTS = {
  savePlannedSchoolWeeks: 'Planning Tab - Save School Weeks',
  saveTeachers: 'Planning Tab - Save Teachers',
  saveWeeklyClasses: 'Planning Tab - Save Weekly Classes',
};

export const USER_MANAGEMENT_TAB_EVENTS = {
  accessUserManagementTab: 'User Management - Opened user management tab',
  passwordResetLinkCopy: 'User Management - Copy Password Reset Link',
  passwordResetLinkSend: 'User Management - Send Password Reset Link',
  familyContactFilterUsage: 'User Management - Family Contact Filter Usage',
  familyContactEdit: 'User Management - Family contact edited',
  exportCode: 'User Management - Export codes',
  tokenCopy: 'User Management - Token copied',
  teacherOrCoordinatorEdit: 'User Management - Teacher or coordinator edited',
  studentEdit: 'User Management - Student edited',
  studentGroupEdit: 'User Management - Student group edited',
  teacherOrCoordinatorSchoolUnitRemove: 'User Management - Teacher or coordinator school unit remove',
  teacherOrCoordinatorSchoolUnitEdit: 'User Management - Teacher or coordinator school unit edit',
  membershipCreate: 'User Management - Membership created',
};

export const CLASSROOM_FOLLOW_UP_EXPORT_EVENTS = {
  Request: { Mixpanel: 'ClassroomFollowUpExport Request' },
  Success: { Mixpanel: 'ClassroomFollowUpExport Success' },
  UnknownError: { Mixpanel: 'ClassroomFollowUpExport UnknownError' },
};

export const CHAPTER_PROGRESS_EVENTS = {
  updatedMultipleStudentGroups: 'ChapterProgress - Updated Multiple Student Groups',
};
