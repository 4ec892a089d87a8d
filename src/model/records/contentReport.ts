/** What somebody says is wrong in a chapter, and where. */
export interface ReportContentProblemParams {
  chapterId: string;
  /** Number of the page, from 1. Absent where an exercise is reported. */
  chapterPage?: number;
  versionId: string;
  chapterTitle: string;
  /** Name of the syllabus's school year. */
  schoolYear?: string | null;
  /** "EI", "EF" or "EM". */
  schoolYearSegment?: string | null;
  subjectName?: string;
  report: string;
  exerciseId?: string;
  /** Names the place where the exercise was seen, such as "Banco de questões". */
  exerciseType?: string;
}
