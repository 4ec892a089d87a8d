import type { ReportContentProblemParams } from '@/model/records/contentReport';
import type { Failed, Nothing } from '../payloads';

/** No slice handles these actions. They only show in crash reports, among the steps before the crash. */
export interface ContentReportActions {
  REPORT_CONTENT_PROBLEM_REQUESTED: { reportContentProblemParams: ReportContentProblemParams };
  REPORT_CONTENT_PROBLEM_SUCCESS: Nothing;
  REPORT_CONTENT_PROBLEM_FAILED: Failed;
}
