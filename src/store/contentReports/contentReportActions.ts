import type { ReportContentProblemParams } from '@/model/records/contentReport';
import type { Failed, Nothing } from '../payloads';

/** The store keeps nothing of them: they are steps for crash reports. */
export interface ContentReportActions {
  REPORT_CONTENT_PROBLEM_REQUESTED: { reportContentProblemParams: ReportContentProblemParams };
  REPORT_CONTENT_PROBLEM_SUCCESS: Nothing;
  REPORT_CONTENT_PROBLEM_FAILED: Failed;
}
