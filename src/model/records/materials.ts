import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { BundleURIs } from './activity';
import type { Attachment } from './attachment';

/** A teacher's material for a chapter, or an announcement when it names no chapter. */
export interface ExtraContentData {
  id: string;
  organizationId: string;
  syllabusId: string;
  chapterId?: string | null;
  isAnnouncement: boolean;
  title?: string | null;
  text?: string | null;
  attachments: Attachment[];
  teacherName: string;
  teachersMembershipId: string;
  teachersPictureUri: string | null;
  studentGroupIds?: string[] | null;
  /** Names the classes in older records: each list of tag ids is one class. */
  tagIds?: string[][] | null;
  createdAt: Date;
  updatedAt: Date;
  commentThreadsResourceId?: string | null;
  /** Set once the student has opened it. */
  studentExtraContentView?: unknown;
  viewersMembershipIds?: string[] | null;
}

/** A post that may be new. A new post has no dates yet: the school sets them. */
export type ExtraContentDraft = Omit<ExtraContentData, 'createdAt' | 'updatedAt'> &
  Partial<Pick<ExtraContentData, 'createdAt' | 'updatedAt'>>;

export interface CommentData {
  /** Made on the device. */
  commentId: string;
  commentThreadsResourceId: string;
  authorId: string;
  authorName: string;
  authorProfilePictureURI?: string | null;
  text: string;
  createdAt: Date;
  updatedAt: Date;
  deleted: boolean;
}

/** What a new comment tells the service. */
export interface CommentDraft {
  text: string;
  studentGroupTagIds?: string[] | null;
  studentGroupId?: string | null;
}

/** The comments of one class on one material. */
export interface CommentThreadData {
  syllabusId: string;
  /** The `commentThreadsResourceId` of the commented material. */
  commentThreadsResourceId: string;
  studentGroupTagIds?: string[] | null;
  studentGroupId?: string | null;
  /** Absent in a thread that the device began. */
  organizationId?: string;
  /** Counts older comments, too: `comments` may hold only the newest. */
  totalComments: number;
  comments: CommentData[];
}

export interface PortfolioPost {
  id: string;
  title: string;
  description?: string | null;
  attachments: Attachment[];
  createdAt: Date;
  /** The day that the post tells of. */
  happenedAt: Date;
  updatedAt: Date;
  lastUpdaterMembershipId?: string | null;
  organizationId: string;
  senderMembershipId: string;
  studentGroupId?: string | null;
  studentMembershipIds: string[];
  syllabusIds: string[];
  visibleForRoles: string[];
}

/** The ids that make up the key of a solution's rating. */
export interface SolutionRatingParts {
  type: 'solutionRating';
  syllabusId: string;
  chapterId: string;
  exerciseId: string;
  questionId: string;
}

export interface VideoRatingParts {
  type: 'videoRating';
  syllabusId: string;
  chapterId: string;
  videoId: string;
}

export type RatingParts = SolutionRatingParts | VideoRatingParts;
export type RatingType = RatingParts['type'];

/** Whether a reader liked a video, or the solution of a question. */
export type Rating = RatingParts & {
  rating: boolean | null;
  /** The ids joined by "/". */
  key: string;
  /** Texts, as the service sends them: they are compared as texts. */
  createdAt?: string | null;
  updatedAt?: string | null;
};

export type StudyGuideLevel = 'low' | 'medium' | 'high';

export interface WeeklyMetric {
  level: StudyGuideLevel | null;
  /** Fraction from 0 to 1. */
  value: number | null;
}

export interface ChapterPerformance {
  chapterId: string;
  syllabusId: string;
  deliveryRateLevel?: StudyGuideLevel | null;
  /** Fractions from 0 to 1. */
  deliveryRate?: number | null;
  gradeLevel?: StudyGuideLevel | null;
  gradeAverage?: number | null;
}

export interface StudyPlanVideo {
  id: string;
  title: string;
  description?: string | null;
  url: string;
  links?: { name: string; url: string }[] | null;
}

export interface StudyPlanActivity {
  activityId: string;
  chapterId: string;
  syllabusId: string;
  isBasicTraining: boolean;
  type: string;
  weekday?: number | string | null;
  exerciseIds?: string[] | null;
  exerciseBundleEtags?: string[] | null;
  exerciseBundleURIs?: BundleURIs[] | null;
  homeworkId?: string | null;
  cardId?: string | null;
  boxId?: string | null;
  videoOptions?: StudyPlanVideo[] | null;
  isMarkedAsDone: boolean;
  selfAssessmentExercise?: ExerciseV2;
}

export interface StudyPlan {
  id: string;
  /** Texts, as the service sends them. */
  startDate: string;
  endDate: string;
  /** Keyed by week day, "0" Sunday to "6" Saturday. */
  activitiesByWeekDay: Record<string, StudyPlanActivity[]>;
}

/** One week of a student's study guide. */
export interface StudyGuideReport {
  /** Texts, as the service sends them. */
  weekStartDate: string;
  weekEndDate: string;
  weeklyDeliveryRate: WeeklyMetric;
  weeklyGradeAverage: WeeklyMetric;
  chapterPerformances: ChapterPerformance[];
  /** Null while the student made no plan for the week. */
  studyPlan: StudyPlan | null;
  isPossibleToCreateStudyPlan: boolean;
}
