/** What somebody says is wrong in a chapter, and where. */
export interface ReportContentProblemParams {
  chapterId: string;
  /** From 1. Only reports from a page have one. */
  chapterPage?: number;
  versionId: string;
  chapterTitle: string;
  /** Name of the syllabus's year. */
  schoolYear?: string | null;
  /** "EI", "EF" or "EM". */
  schoolYearSegment?: string | null;
  subjectName?: string;
  report: string;
  exerciseId?: string;
  /** Where the exercise was seen. */
  exerciseType?: string;
}
