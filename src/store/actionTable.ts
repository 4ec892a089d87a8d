import type { ResourceAction } from '@/data/resources/state/resourceReducer';
import type { ActivityActions } from './activities/activityActions';
import type { AnswerActions } from './answers/answerActions';
import type { ChapterActions } from './chapters/chapterActions';
import type { CollectionActions } from './collections/collectionSlices';
import type { CommentActions } from './comments/commentActions';
import type { ContentReportActions } from './contentReports/contentReportActions';
import type { ExamActions } from './exams/examActions';
import type { FeatureActions } from './features/features';
import type { FeedbackActions } from './feedback/feedbackActions';
import type { FormActions } from './forms/openForms';
import type { GoogleAuthActions } from './googleAuth/googleAuth';
import type { HelpedMeActions } from './helpedMes/helpedMeActions';
import type { HighlightActions } from './highlights/highlightActions';
import type { ExtraContentActions } from './materials/extraContentActions';
import type { MemberActions } from './members/memberActions';
import type { NotificationActions } from './notifications/notification';
import type { PerformanceActions } from './performance/performanceSlices';
import type { PhotoActions } from './photos/photoSlices';
import type { RatingActions } from './ratings/ratingActions';
import type { SessionActions } from './session/sessionActions';
import type { SignupActions } from './signup/signupActions';
import type { StudentGroupActions } from './studentGroups/studentGroupFilter';
import type { StudyGuideActions } from './studyGuide/studyGuideSlices';
import type { SubjectActions } from './subjects/subjects';
import type { SyllabusActions } from './syllabi/syllabusActions';
import type { TagActions } from './tags/tagSlices';
import type { UserActions } from './user/userActions';
import type { WriteActions } from './writes/writes';

/** Every plain action of the app: its type, and what it carries. Each folder of the store declares its own. */
interface ActionTable
  extends ActivityActions,
    AnswerActions,
    ChapterActions,
    CollectionActions,
    CommentActions,
    ContentReportActions,
    ExamActions,
    ExtraContentActions,
    FeatureActions,
    FeedbackActions,
    FormActions,
    GoogleAuthActions,
    HelpedMeActions,
    HighlightActions,
    MemberActions,
    NotificationActions,
    PerformanceActions,
    PhotoActions,
    RatingActions,
    SessionActions,
    SignupActions,
    StudentGroupActions,
    StudyGuideActions,
    SubjectActions,
    SyllabusActions,
    TagActions,
    UserActions,
    WriteActions {}

export type ActionOf<T extends keyof ActionTable> = { [K in T]: { type: K } & ActionTable[K] }[T];

export type AppAction = ActionOf<keyof ActionTable> | ResourceAction;
