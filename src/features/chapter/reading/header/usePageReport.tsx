import { eventServices, schoolYearSegmentIdByYearId, segmentShortName, segmentsNameById } from '@/common/constants';
import { CONTENT_REPORT_PROBLEM_EVENTS } from '@/common/reports/analyticsEvents';
import { EventLogger } from '@/common/reports/EventLogger';
import { getYearName } from '@/model/tags/tagUtils';
import { openComposer } from '@/platform/services/customerMessaging';
import { ReportProblemModal } from '@/ui/chapters/report/ReportProblemModal';
import { useContentReport } from '@/ui/chapters/report/useContentReport';
import type { Reading } from '../createReadingLog';

/** Reports of mistakes on the page in view: by the form, or by a message where the form isn't offered yet. */
export function usePageReport({ chapter, syllabus, pageIndex }: Reading) {
  const { subject, title } = chapter;
  const report = useContentReport(subject?.knowledgeArea);
  const pageNumber = pageIndex + 1;
  const segmentId = syllabus && schoolYearSegmentIdByYearId[syllabus.schoolYearId];
  const schoolYear = (syllabus && getYearName(syllabus.schoolYearId)) ?? undefined;

  const log = (name: string) =>
    EventLogger.logEvent(
      name,
      {
        accessedFrom: 'Chapter Page',
        syllabusName: syllabus?.title,
        syllabusId: syllabus?.id,
        subjectId: subject?.id,
        subjectName: subject?.name,
        chapterName: title,
        chapterId: chapter.id,
        schoolYear,
        segment: segmentId && segmentsNameById[segmentId],
      },
      { targets: [eventServices.MIXPANEL] },
    );

  return {
    start() {
      log(CONTENT_REPORT_PROBLEM_EVENTS.ChapterReportStart);
      if (report.isOffered) return report.open();
      const wish = 'Olá! Gostaria de sugerir uma melhoria ou comunicar um erro no capítulo';
      openComposer(`${wish} "${title}" na página ${pageNumber}: `);
    },
    modal: (
      <ReportProblemModal
        {...report.modal}
        errorText={`Sugira uma melhoria ou uma correção na página ${pageNumber} do capítulo "${title}": `}
        onSubmit={(text) => {
          log(CONTENT_REPORT_PROBLEM_EVENTS.ChapterReportSubmit);
          void report.submit({
            chapterId: chapter.id,
            chapterPage: pageNumber,
            versionId: chapter.versionId,
            chapterTitle: title,
            schoolYear,
            schoolYearSegment: segmentId && segmentShortName[segmentId],
            subjectName: subject?.name,
            report: text,
          });
        }}
      />
    ),
  };
}
