import { CONTENT_REPORT_PROBLEM_EVENTS } from '@/model/chapters/chapterEvents';
import type { Chapter } from '@/model/models/Chapter';
import type { Syllabus } from '@/model/records/syllabus';
import { useProblemReport } from '@/ui/chapters/report/useProblemReport';

interface Reported {
  chapter: Chapter;
  syllabus?: Syllabus;
  exerciseId: string;
  /** From 1. */
  position: number;
  isExclusive: boolean;
}

const { ExerciseReportStart: start, ExerciseReportSubmit: submit } = CONTENT_REPORT_PROBLEM_EVENTS;

/** Reports of mistakes in the question in view. */
export function useExerciseReport({ chapter, syllabus, exerciseId, position, isExclusive }: Reported) {
  const list = isExclusive ? 'das questões exclusivas ' : '';
  const prompt = `Sugira uma melhoria ou correção na questão ${position} ${list}do capítulo "${chapter.title}":  `;
  return useProblemReport({
    chapter,
    subject: chapter.subject,
    syllabus,
    // The services know the questions of every list by this name, exclusive or not.
    place: { exerciseId, exerciseType: 'Questão Exclusiva' },
    events: { start, submit },
    facts: { accessedFrom: 'Exclusive Exercises', exerciseId },
    message: prompt,
    prompt,
  });
}
