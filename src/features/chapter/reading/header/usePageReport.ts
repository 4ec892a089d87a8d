import { CONTENT_REPORT_PROBLEM_EVENTS } from '@/model/chapters/chapterEvents';
import { useProblemReport } from '@/ui/chapters/report/useProblemReport';
import type { Reading } from '../createReadingLog';

const { ChapterReportStart: start, ChapterReportSubmit: submit } = CONTENT_REPORT_PROBLEM_EVENTS;

/** Reports of mistakes on the page in view. */
export function usePageReport({ chapter, syllabus, pageIndex }: Reading) {
  const pageNumber = pageIndex + 1;
  const wish = 'Olá! Gostaria de sugerir uma melhoria ou comunicar um erro no capítulo';
  return useProblemReport({
    chapter,
    subject: chapter.subject,
    syllabus,
    place: { chapterPage: pageNumber },
    events: { start, submit },
    facts: { accessedFrom: 'Chapter Page' },
    message: `${wish} "${chapter.title}" na página ${pageNumber}: `,
    prompt: `Sugira uma melhoria ou uma correção na página ${pageNumber} do capítulo "${chapter.title}": `,
  });
}
