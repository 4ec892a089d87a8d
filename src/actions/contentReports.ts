import { reportContentUrl } from '@/common/addresses';
import type { ReportContentProblemParams } from '@/model/records/contentReport';
import type { Deferred } from '@/store/deferredActions';
import { ask } from './ask';

/** Rejects unless the service has taken the report. */
export const sendReportContentProblem =
  (report: ReportContentProblemParams): Deferred<Promise<void>> =>
  async (dispatch, getState) => {
    dispatch({ type: 'REPORT_CONTENT_PROBLEM_REQUESTED', reportContentProblemParams: report });
    const body = {
      learning_object_id: report.chapterId,
      learning_object_page: report.chapterPage?.toString(),
      exercise_id: report.exerciseId,
      exercise_type: report.exerciseType,
      version_id: report.versionId,
      chapter_title: report.chapterTitle,
      school_year: report.schoolYear,
      segment: report.schoolYearSegment,
      subject: report.subjectName,
      report: report.report,
    };
    try {
      await ask(getState().user, `${reportContentUrl}/report-content`, { method: 'POST', body });
      dispatch({ type: 'REPORT_CONTENT_PROBLEM_SUCCESS' });
    } catch (error) {
      dispatch({ type: 'REPORT_CONTENT_PROBLEM_FAILED', error });
      throw error;
    }
  };
