import type { Member } from './people';
import type { StudentGroup } from './studentGroup';
import type { TagData } from './tags';

/** A chapter in the plan of a syllabus. */
export interface ChapterPlan {
  chapterId: string;
  /** Number of lessons. */
  duration?: number | null;
  /** Wall-clock time of the school, whatever the device's time zone. */
  expectedCheckOutDate?: Date | null;
  expectedCheckOutDateByStudentGroupId?: Record<string, Date>;
}

export interface SyllabusPeriod {
  chapterPlans: ChapterPlan[];
}

export interface VideoConference {
  link?: string | null;
  /** As the service sends it. */
  studentGroup?: unknown;
  studentGroupId?: string | null;
}

/** The plan of one subject for one school year and its classes. */
export interface Syllabus {
  id: string;
  title: string;
  /** Calendar year. */
  year: number;
  schoolYearId: string;
  collectionId: string;
  mainSubjectId?: string | null;
  subjectIds: string[];
  baseSuggestionId?: string | null;
  suggestionIds: string[];
  periods: SyllabusPeriod[];
  studentGroupIds: string[];
  /** The same classes in older records: each list of tag ids names one class. */
  studentGroups?: string[][] | null;
  teachers: Member[];
  teachersMembershipIds: string[];
  /** Lessons a week. */
  weeklyClasses?: number | null;
  /** Number of lessons. */
  expectedDuration?: number | null;
  hideChapterVideos: boolean;
  googleDriveUri?: string | null;
  videoConferences?: VideoConference[] | null;
  updatedAt: Date;
}

/** A named stretch of the school calendar. */
export interface SyllabusInterval {
  /** A text that begins with the calendar year. Lists that are stored for each interval have it as their key. */
  displayName: string;
  startDate: Date;
  /** The first moment after the interval. */
  endDate: Date;
  syllabusIds: string[];
  schoolYearId?: string | null;
  calendarYear: number;
}

export interface ChapterDuration {
  chapterId: string;
  /** Number of lessons. */
  duration: number;
}

/** A plan proposed by the publisher. */
export interface SyllabusSuggestion {
  id: string;
  displayName: string;
  collectionId: string;
  subjectId?: string | null;
  chapterDurationsBySchoolYearId: Record<string, ChapterDuration[]>;
  programContentUrlBySegmentId?: Record<string, string> | null;
}

export interface SchoolPlannedWeek {
  id: string;
  organizationId: string;
  schoolUnitId: string;
  year: number;
  plannedWeeksBySegmentId: Record<string, number>;
}

export interface SchoolYearSegment {
  id: string;
  fullName: string;
  shortName: string;
  schoolYearIds: string[];
}

export interface SubjectData {
  id: string;
  name: string;
  color: string;
  secondaryColor?: string | null;
  knowledgeArea?: string | null;
  imageBySchoolYearSegmentId?: Record<string, string> | null;
  /** The colours of the subject in the early school years. */
  initialSegmentsOverrides?: { color?: string | null; secondaryColor?: string | null };
  initialSegmentsBackground?: string | null;
  initialSegmentsIcon?: string | null;
}

/** A syllabus together with its subjects and classes, which its record names only by their ids. */
export interface JoinedSyllabus extends Syllabus {
  subjects: SubjectData[];
  mainSubject: SubjectData | null;
  /** Each class as the list of its tags; an unknown tag leaves an empty place. */
  joinedStudentGroups: (TagData | undefined)[][];
  studentGroupsFromStudentGroupIds: StudentGroup[];
}
