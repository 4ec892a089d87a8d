/*
 * Ties each screen name to a way of loading its component and to what must be known before that:
 * the permitted orientations and whether the screen is black. portrait and anyTurn build an entry
 * from a load function, and dark marks an entry that one of them has built. Building the table
 * loads no screen, since the import() calls sit inside functions that are merely stored. The
 * component's props flow by inference from load into the entry's type, and ScreenProps reads them
 * back from there. A new screen therefore takes one entry here, from which its name and its
 * route's props follow.
 */
import type { ReactNode } from 'react';
import type { Orientation } from '@/kit/contexts/OrientationContext';
import type { ScreenNavigator } from '@/kit/navigation';

/** Takes the props of its route, and the navigator. A method: a function type would refuse screens that need props. */
export type ScreenComponent<Props = object> = {
  /**
   * No object with a draw method exists at run time: ['draw'] picks out the method's type, and a
   * component is a plain function of that type. Under strictFunctionTypes the parameters of
   * methods are still compared in both directions. So a screen that needs { activityId: string }
   * fits ScreenComponent<object>, which a property written as draw: (props) => ReactNode would
   * refuse. The price is that code holding a ScreenComponent<object> may call it without
   * activityId and still compile, so props have to be checked earlier, against ScreenProps. The
   * navigator arrives in the same object as the route's props.
   */
  draw(props: Props & { navigator: ScreenNavigator }): ReactNode;
}['draw'];

/**
 * Props occurs in load alone, so an entry's type knows the screen's props through what its promise
 * resolves to. If load were typed more loosely, say as a promise of unknown, ScreenProps would
 * have nothing to infer from. A failing import() rejects that promise, and the entries add no
 * catch, so whoever calls load has to deal with the rejection. isDark is true or left out: the
 * type does not admit false, and a reader can test it for truth. The orientation list is readonly,
 * so a reader that wants to change it has to copy it first.
 */
interface ScreenConfig<Props> {
  /** Loads the screen's file when it is first opened. */
  load(): Promise<ScreenComponent<Props>>;
  /** Stated here, since they are needed before the screen's file is loaded. On tablets every screen turns every way. */
  supportedOrientations: readonly Orientation['orientation'][];
  /** The screen is black, and so are the edges that it leaves to notches and system bars. */
  isDark?: true;
}

/**
 * Props is not written out in the table but inferred from load: for Home it comes from the type of
 * AppHomeContainer, which the then() picks out of the loaded module. The load function is stored
 * uncalled, so calling portrait costs no import. An entry made here is { load,
 * supportedOrientations: ['PORTRAIT'] }, with isDark left out. The declared return type matters:
 * it checks 'PORTRAIT' against the known orientations and gives the entries one shape that differs
 * in Props alone, which the conditional type of ScreenProps matches against. Returning the module
 * instead of one export from load would fail to compile.
 */
const portrait = <Props = object>(load: ScreenConfig<Props>['load']): ScreenConfig<Props> => ({
  load,
  supportedOrientations: ['PORTRAIT'],
});
/**
 * The order inside the object matters. portrait(load) first brings its own list, ['PORTRAIT'], and
 * the line after the spread replaces it with ['PORTRAIT', 'LANDSCAPE']. With the spread last, the
 * shorter list would win and the screen would keep to portrait, without a type error to tell. The
 * lists are not merged, so PORTRAIT has to be named again here. Whatever else portrait may come to
 * set is carried over, and load stays the same function, still uncalled. ChapterLecture, Login and
 * VideoPlayer, among others, are built this way.
 */
const anyTurn = <Props = object>(load: ScreenConfig<Props>['load']): ScreenConfig<Props> => ({
  ...portrait(load),
  supportedOrientations: ['PORTRAIT', 'LANDSCAPE'],
});

/**
 * Takes a finished entry, not a load function, so it goes around portrait or anyTurn and leaves
 * their choice of orientations alone. For example, dark(anyTurn(load)) for VideoPlayer gives {
 * load, supportedOrientations: ['PORTRAIT', 'LANDSCAPE'], isDark: true }, while GalleryViewer,
 * built with portrait, keeps ['PORTRAIT']. The spread makes a new object, so the entry passed in
 * is not changed. Props needs no default, because it is read from the entry. Being dark is stated
 * here and not derived from the screen: VideoViewer and CoverVideoViewer are entries without the
 * mark, and a screen that turns black later needs it added by hand.
 */
const dark = <Props>(config: ScreenConfig<Props>): ScreenConfig<Props> => ({ ...config, isDark: true });

/** Every screen of the app, by the name that routes, links and the navigator use. */
export const screensConfig = {
  Home: portrait(() => import('@/features/home/AppHomeContainer').then((file) => file.AppHomeContainer)),
  ExpandedImage: dark(
    portrait(() => import('@/features/media/ExpandedImageContainer').then((file) => file.ExpandedImageContainer)),
  ),
  ProfilePictures: portrait(() =>
    import('@/features/accounts/profile/ProfilePicturesList').then((file) => file.ProfilePicturesList),
  ),
  VideoViewer: portrait(() => import('@/features/media/VideoViewerScene').then((file) => file.VideoViewerScene)),
  AuthenticationHelp: portrait(() =>
    import('@/features/accounts/login/AuthenticationHelpScene').then((file) => file.AuthenticationHelpScene),
  ),
  CreatePassword: anyTurn(() =>
    import('@/features/accounts/invitation/CreatePasswordScene').then((file) => file.CreatePasswordScene),
  ),
  FirstSignIn: anyTurn(() =>
    import('@/features/accounts/invitation/FirstSignInScene').then((file) => file.FirstSignInScene),
  ),
  Login: anyTurn(() => import('@/features/accounts/login/LoginContainer').then((file) => file.LoginContainer)),
  InviteTokenValidation: anyTurn(() =>
    import('@/features/accounts/signup/InviteTokenValidationScene').then((file) => file.InviteTokenValidationScene),
  ),
  ResetEmailSent: anyTurn(() =>
    import('@/features/accounts/login/ResetEmailSentScene').then((file) => file.ResetEmailSentScene),
  ),
  ResetPassword: anyTurn(() =>
    import('@/features/accounts/login/ResetPasswordScene').then((file) => file.ResetPasswordScene),
  ),
  InviteOverview: portrait(() =>
    import('@/features/accounts/signup/InviteOverviewScene').then((file) => file.InviteOverviewScene),
  ),
  ValidateEmail: anyTurn(() =>
    import('@/features/accounts/invitation/ValidateEmailScene').then((file) => file.ValidateEmailScene),
  ),
  FirstAuthenticationWelcomeStep: portrait(() =>
    import('@/features/accounts/signup/WelcomeStepScene').then((file) => file.WelcomeStepScene),
  ),
  TermsOfServiceStep: portrait(() =>
    import('@/features/accounts/signup/TermsOfServiceStepScene').then((file) => file.TermsOfServiceStepScene),
  ),
  FirstAuthenticationEndingStep: portrait(() =>
    import('@/features/accounts/signup/EndingStepScene').then((file) => file.EndingStepScene),
  ),
  FirstAuthenticationAgeCheckStep: portrait(() =>
    import('@/features/accounts/signup/AgeCheckStepScene').then((file) => file.AgeCheckStepScene),
  ),
  AuthenticationGuardianStep: portrait(() =>
    import('@/features/accounts/signup/GuardianAuthenticationScene').then((file) => file.GuardianAuthenticationScene),
  ),
  AuthenticationEmailAndUsernameStep: portrait(() =>
    import('@/features/accounts/signup/emailAndUsername/EmailAndUsernameScene').then(
      (file) => file.EmailAndUsernameScene,
    ),
  ),
  AuthenticationStudentPasswordStep: portrait(() =>
    import('@/features/accounts/signup/StudentPasswordScene').then((file) => file.StudentPasswordScene),
  ),
  AuthenticationStudentNameStep: portrait(() =>
    import('@/features/accounts/signup/StudentNameScene').then((file) => file.StudentNameScene),
  ),
  AuthenticationStudentGroupStep: portrait(() =>
    import('@/features/accounts/signup/ChooseStudentGroupScene').then((file) => file.ChooseStudentGroupScene),
  ),
  AuthenticationSummaryStep: portrait(() =>
    import('@/features/accounts/signup/StudentSummaryScene').then((file) => file.StudentSummaryScene),
  ),
  AuthenticationEndingStep: portrait(() =>
    import('@/features/accounts/signup/EndingStepScene').then((file) => file.EndingStepScene),
  ),
  AuthenticationReturningEmailStep: portrait(() =>
    import('@/features/accounts/signup/ReturningStepScene').then((file) => file.ReturningStepScene),
  ),
  ChapterOverview: portrait(() =>
    import('@/features/chapter/overview/ChapterOverviewScene').then((file) => file.ChapterOverviewScene),
  ),
  TeacherChapterReuseAttachments: portrait(() =>
    import('@/features/materials/reuse/TeacherChapterReuseAttachmentsScene').then(
      (file) => file.TeacherChapterReuseAttachmentsScene,
    ),
  ),
  PreviewChapterVersionOverview: portrait(() =>
    import('@/features/chapter/preview/PreviewChapterVersionOverviewScene').then(
      (file) => file.PreviewChapterVersionOverviewScene,
    ),
  ),
  ChapterOverviewFromCode: portrait(() =>
    import('@/features/chapter/search/ChapterOverviewFromCode').then((file) => file.ChapterOverviewFromCode),
  ),
  CoverVideoViewer: portrait(() =>
    import('@/features/media/CoverVideoViewerScene').then((file) => file.CoverVideoViewerScene),
  ),
  ChapterLecture: anyTurn(() =>
    import('@/features/chapter/reading/ChapterLectureContainer').then((file) => file.ChapterLectureContainer),
  ),
  ChapterExercises: anyTurn(() =>
    import('@/features/chapter/practice/ChapterExercisesContainer').then((file) => file.ChapterExercisesContainer),
  ),
  VideoPlayer: dark(
    anyTurn(() => import('@/features/media/VVideoPlayerScreen').then((file) => file.VVideoPlayerScreen)),
  ),
  SearchChapter: portrait(() =>
    import('@/features/chapter/search/SearchChapterScene').then((file) => file.SearchChapterScene),
  ),
  QRCodeScanner: portrait(() =>
    import('@/features/chapter/search/QRCodeScannerScene').then((file) => file.QRCodeScannerScene),
  ),
  ExercisePreview: portrait(() =>
    import('@/features/chapter/practice/ExercisePreview').then((file) => file.ExercisePreview),
  ),
  GalleryViewer: dark(
    portrait(() => import('@/features/media/GalleryViewerScene').then((file) => file.GalleryViewerScene)),
  ),
  ChapterRatingScene: portrait(() =>
    import('@/features/chapter/rating/ChapterRatingScene').then((file) => file.ChapterRatingScene),
  ),
  CollectionCreditsScene: portrait(() =>
    import('@/features/chapter/credits/CollectionCreditsScene').then((file) => file.CollectionCreditsScene),
  ),
  ContinuingEducation: portrait(() =>
    import('@/features/continuingEducation/ContinuingEducationScene').then((file) => file.ContinuingEducationScene),
  ),
  PublicAnswerForm: portrait(() =>
    import('@/features/chapter/publicAnswers/PublicAnswerFormScene').then((file) => file.PublicAnswerFormScene),
  ),
  CommentThread: portrait(() =>
    import('@/features/comments/CommentThreadSceneResourceResolver').then(
      (file) => file.CommentThreadSceneResourceResolver,
    ),
  ),
  StudentPortfolioPostOverview: portrait(() =>
    import('@/features/portfolio/post/StudentPortfolioPostOverviewScene').then(
      (file) => file.StudentPortfolioPostOverviewScene,
    ),
  ),
  PortfolioPostCreationAndEdition: portrait(() =>
    import('@/features/portfolio/PortfolioPostCreationAndEditionScene').then(
      (file) => file.PortfolioPostCreationAndEditionScene,
    ),
  ),
  StudentPortfolioPostIndex: portrait(() =>
    import('@/features/portfolio/posts/StudentPortfolioPostIndexScene').then(
      (file) => file.StudentPortfolioPostIndexScene,
    ),
  ),
  ProfileCredits: portrait(() =>
    import('@/features/accounts/profile/ProfileCreditsScene').then((file) => file.ProfileCreditsScene),
  ),
  ProfileEditor: portrait(() =>
    import('@/features/accounts/profile/ProfileEditorScene').then((file) => file.ProfileEditorScene),
  ),
  FamilyContactsEditor: portrait(() =>
    import('@/features/accounts/profile/FamilyContactsEditorScene').then((file) => file.FamilyContactsEditorScene),
  ),
  ActivityReport: portrait(() =>
    import('@/features/teacherReports/report/MobileActivityReportScene').then((file) => file.MobileActivityReportScene),
  ),
  HomeworkCreation: portrait(() =>
    import('@/features/teacherActivities/newHomework/HomeworkCreationScene').then((file) => file.HomeworkCreationScene),
  ),
  ClassroomHomeworkStartSuccessScene: portrait(() =>
    import('@/features/teacherActivities/success/ClassroomHomeworkStartSuccessScene').then(
      (file) => file.ClassroomHomeworkStartSuccessScene,
    ),
  ),
  ActivityExercisesReport: portrait(() =>
    import('@/features/teacherReports/exercises/ActivityExercisesReportScene').then(
      (file) => file.ActivityExercisesReportScene,
    ),
  ),
  ActivityStudentReport: portrait(() =>
    import('@/features/teacherReports/student/ActivityStudentReportScene').then(
      (file) => file.ActivityStudentReportScene,
    ),
  ),
  TeacherAssignments: portrait(() =>
    import('@/features/teacherReports/assignment/TeacherAssignmentsScene').then((file) => file.TeacherAssignmentsScene),
  ),
  ExercisePhotosViewer: dark(
    portrait(() =>
      import('@/features/teacherReports/photos/ExercisePhotosViewerScene').then(
        (file) => file.ExercisePhotosViewerScene,
      ),
    ),
  ),
  HomeworkExercises: portrait(() =>
    import('@/features/studentActivities/exercises/StudentActivityExercisesScene').then(
      (file) => file.StudentActivityExercisesScene,
    ),
  ),
  StudentHomeworkView: portrait(() =>
    import('@/features/studentActivities/StudentActivityViewScene').then((file) => file.StudentActivityViewScene),
  ),
  HomeworkBySyllabus: portrait(() =>
    import('@/features/studentActivities/lists/HomeworkBySyllabusScene').then((file) => file.HomeworkBySyllabusScene),
  ),
  StudentActivityReport: portrait(() =>
    import('@/features/studentActivities/report/StudentActivityReportScene').then(
      (file) => file.StudentActivityReportScene,
    ),
  ),
  ActivitySpotlight: portrait(() =>
    import('@/features/home/student/ActivitySpotlightScene').then((file) => file.ActivitySpotlightScene),
  ),
  ChapterHelp: portrait(() => import('@/features/chapter/help/ChapterHelpScene').then((file) => file.ChapterHelpScene)),
  ActivityUnansweredQuestionsReport: portrait(() =>
    import('@/features/studentActivities/delivery/UnansweredQuestionsReportScene').then(
      (file) => file.UnansweredQuestionsReportScene,
    ),
  ),
  ExercisePhotosManager: dark(
    anyTurn(() =>
      import('@/features/studentActivities/photos/ExercisePhotosManagerScene').then(
        (file) => file.ExercisePhotosManagerScene,
      ),
    ),
  ),
  TryingToDeliverActivity: portrait(() =>
    import('@/features/studentActivities/delivery/TryingToDeliverActivityScene').then(
      (file) => file.TryingToDeliverActivityScene,
    ),
  ),
  StudentAssignments: portrait(() =>
    import('@/features/studentActivities/assignment/StudentAssignmentsScene').then(
      (file) => file.StudentAssignmentsScene,
    ),
  ),
  ExamOpenInAnotherDevice: portrait(() =>
    import('@/features/studentActivities/delivery/ExamOpenInAnotherDeviceScene').then(
      (file) => file.ExamOpenInAnotherDeviceScene,
    ),
  ),
  ActivityNotFound: portrait(() =>
    import('@/features/studentActivities/delivery/ActivityNotFoundScene').then((file) => file.ActivityNotFoundScene),
  ),
  ActivityHasMismatchedAnswers: portrait(() =>
    import('@/features/studentActivities/delivery/ActivityHasMismatchedAnswersScene').then(
      (file) => file.ActivityHasMismatchedAnswersScene,
    ),
  ),
  TeacherViewExtraContent: portrait(() =>
    import('@/features/materials/viewer/ViewExtraContentScene').then((file) => file.ViewExtraContentScene),
  ),
  ExtraContentReport: portrait(() =>
    import('@/features/materials/views/ExtraContentReportScene').then((file) => file.ExtraContentReportScene),
  ),
  StudentViewExtraContent: portrait(() =>
    import('@/features/materials/viewer/StudentViewExtraContentContainer').then(
      (file) => file.StudentViewExtraContentContainer,
    ),
  ),
  HighlightOpener: portrait(() =>
    import('@/features/chapter/highlights/HighlightOpenerScene').then((file) => file.HighlightOpenerScene),
  ),
  ExtraContentCreation: portrait(() =>
    import('@/features/materials/editor/ExtraContentCreationScene').then((file) => file.ExtraContentCreationScene),
  ),
  SaveSuccess: portrait(() =>
    import('@/features/teacherActivities/success/SaveSuccessScene').then((file) => file.SaveSuccessScene),
  ),
  PlanningOverview: portrait(() =>
    import('@/features/planning/editor/PlanningOverviewScene').then((file) => file.PlanningOverviewScene),
  ),
  PlanningIndex: portrait(() =>
    import('@/features/planning/plans/PlanningIndexScene').then((file) => file.PlanningIndexScene),
  ),
  AvailableChapterList: portrait(() =>
    import('@/features/planning/chapterBank/AvailableChapterListScene').then((file) => file.AvailableChapterListScene),
  ),
  PlanningReceipt: portrait(() =>
    import('@/features/planning/savedPlan/PlanningReceiptScene').then((file) => file.PlanningReceiptScene),
  ),
  PlanningExportSucceeded: portrait(() =>
    import('@/features/planning/savedPlan/PlanningExportSucceededScene').then(
      (file) => file.PlanningExportSucceededScene,
    ),
  ),
  PlanningMetricsReport: portrait(() =>
    import('@/features/planning/summary/PlanningMetricsReport').then((file) => file.PlanningMetricsReport),
  ),
  CoordinatorStudentSyllabusIndex: portrait(() =>
    import('@/features/followUp/coordinator/CoordinatorStudentSyllabusIndexScene').then(
      (file) => file.CoordinatorStudentSyllabusIndexScene,
    ),
  ),
  SyllabusHomeworkIndex: portrait(() =>
    import('@/features/followUp/coordinator/SyllabusHomeworkIndexScene').then(
      (file) => file.SyllabusHomeworkIndexScene,
    ),
  ),
  TeacherSyllabusStudentIndex: portrait(() =>
    import('@/features/followUp/teacher/TeacherSyllabusStudentIndexScene').then(
      (file) => file.TeacherSyllabusStudentIndexScene,
    ),
  ),
  TeacherSyllabusStudentOverview: portrait(() =>
    import('@/features/followUp/teacher/TeacherSyllabusStudentOverviewScene').then(
      (file) => file.TeacherSyllabusStudentOverviewScene,
    ),
  ),
  CoordinatorStudentIndex: portrait(() =>
    import('@/features/followUp/coordinator/CoordinatorStudentIndexScene').then(
      (file) => file.CoordinatorStudentIndexScene,
    ),
  ),
  CoordinatorStudentSyllabusOverview: portrait(() =>
    import('@/features/followUp/coordinator/CoordinatorStudentSyllabusOverviewScene').then(
      (file) => file.CoordinatorStudentSyllabusOverviewScene,
    ),
  ),
  StudentGroupOverview: portrait(() =>
    import('@/features/studentGroups/overview/StudentGroupOverviewScreen').then(
      (file) => file.StudentGroupOverviewScreen,
    ),
  ),
  SubjectOverview: portrait(() =>
    import('@/features/studentGroups/subject/SubjectOverviewScene').then((file) => file.SubjectOverviewScene),
  ),
  StudyGuideReport: portrait(() =>
    import('@/features/studyGuide/StudyGuideReportScene').then((file) => file.StudyGuideReportScene),
  ),
  StudyPlanVideoActivity: portrait(() =>
    import('@/features/studyGuide/activities/StudyPlanVideoActivityScene').then(
      (file) => file.StudyPlanVideoActivityScene,
    ),
  ),
  StudyPlanRecommendedChapterReview: portrait(() =>
    import('@/features/studyGuide/activities/StudyPlanRecommendedChapterReviewScene').then(
      (file) => file.StudyPlanRecommendedChapterReviewScene,
    ),
  ),
  StudyPlanRecommendedHomework: portrait(() =>
    import('@/features/studyGuide/activities/StudyPlanRecommendedHomeworkScene').then(
      (file) => file.StudyPlanRecommendedHomeworkScene,
    ),
  ),
  CompletedActivityAnimation: portrait(() =>
    import('@/features/studyGuide/plan/CompletedActivityAnimation').then((file) => file.CompletedActivityAnimation),
  ),
  ForcedPasswordReset: portrait(() =>
    import('@/features/accounts/login/ForcedPasswordResetScene').then((file) => file.ForcedPasswordResetScene),
  ),
};

/**
 * The union of the table's keys: 'Home' | 'ExpandedImage' and so on. It stays this exact because
 * screensConfig has no type annotation; declared as a Record<string, ...>, it would widen to
 * string, and the props of the single screens would be lost with it. Renaming a key makes typed
 * uses of the old name fail to compile, but a name that arrives as text at run time is not checked
 * by this type. A key need not match its component: HomeworkExercises loads
 * StudentActivityExercisesScene, and both FirstAuthenticationEndingStep and
 * AuthenticationEndingStep load EndingStepScene.
 */
export type ScreenName = keyof typeof screensConfig;

/** What a route gives to its screen, which gets the navigator beside it. */
export type ScreenProps<Name extends ScreenName> =
  (typeof screensConfig)[Name] extends ScreenConfig<infer Props> ? WithoutNavigator<Props> : never;
/**
 * The condition holds for whatever is passed; it is there to make the type distribute over a
 * union. Omit alone keeps just the keys that the members share: from { navigator: N; id: string }
 * | { navigator: N; code: string } it would leave {}, and a route could then leave out both id and
 * code unnoticed. Taken member by member, the result is { id: string } | { code: string }.
 * Dropping navigator is needed for components that declare it among their own props: otherwise
 * each route to them would have to supply it, though it is handed over separately.
 */
type WithoutNavigator<Props> = Props extends unknown ? Omit<Props, 'navigator'> : never;
