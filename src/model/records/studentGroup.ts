/** A class of the organisation. */
export interface StudentGroup {
  id: string;
  name: string;
  organizationId: string;
  calendarYear: number;
  /** Special groups gather students of several classes. */
  isSpecialGroup: boolean;
  tagIds: string[];
  /** The code with which a student joins. */
  token?: string | null;
  createdAt: Date | null;
  /** As the service sends it. */
  memberships: unknown;
  schoolUnit?: string | null;
  schoolUnitId?: string | null;
  /** Name of the school year; "Turmas Multisseriadas" when the class has none. */
  schoolYear: string;
  schoolYearId: string;
}

/** Chapter ids and dates, nested as the service sends them. */
type ClassroomPeriods = { [key: string]: ClassroomPeriodValue };
export type ClassroomPeriodValue = Date | string | null | ClassroomPeriods | ClassroomPeriodValue[];

/** One class in one syllabus. */
export interface Classroom {
  id: string;
  syllabusId: string;
  syllabusTitle: string;
  studentGroupId: string;
  studentGroupName: string;
  isSpecialStudentGroup: boolean;
  studentGroupSchoolYearId: string;
  studentGroupSchoolYear: string;
  schoolUnit?: string | null;
  classCode?: string | null;
  videoConferenceLink?: string | null;
  color?: string | null;
  syllabusIsEmpty: boolean;
  backgroundImage?: string | null;
  periods: ClassroomPeriodValue;
}

/** When one class started and finished one chapter of a syllabus. */
export interface ChapterProgressData {
  id: string;
  chapterId: string;
  syllabusId: string;
  /** Names the class in older records. */
  tagIds?: string[] | null;
  studentGroupId?: string | null;
  checkInDate: Date | null;
  checkOutDate: Date | null;
}

/** The id of homework or an assignment, and the one class that it is meant for. */
export interface ActivitySummary {
  id: string;
  tagIds?: string[] | null;
  studentGroupId?: string | null;
}

export interface ExtraContentSummary {
  id: string;
  /** Each list of tag ids names one class. */
  tagIds?: string[][] | null;
  studentGroupIds?: string[] | null;
}

/** The progress, activities and materials of one chapter in one syllabus. */
export interface ChapterSummary {
  chapterId: string;
  /** Absent if the chapter belongs to no syllabus. Such a summary is not stored. */
  syllabusId?: string | null;
  chapterProgresses: ChapterProgressData[];
  chapterRated: boolean;
  homeworkIds: string[];
  homeworkSummaries: ActivitySummary[];
  assignmentIds: string[];
  assignmentSummaries: ActivitySummary[];
  extraContentIds: string[];
  extraContentSummaries: ExtraContentSummary[];
  /** Not yet seen by the user. */
  newExtraContentIds: string[];
}

export interface ChapterRatingData {
  chapterId: string;
  collectionId: string;
  syllabusId?: string | null;
  comment?: string | null;
  rating?: number | null;
}

/** A chapter studied in an earlier syllabus. */
export interface PreviouslyStudiedChapter {
  chapterId: string;
  collectionId: string;
}
