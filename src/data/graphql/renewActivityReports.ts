import { renewAllClassroomsActivityReports } from './allClassroomsActivityReports';
import { renewMobileActivityReport } from './mobileActivityReportQuery';
import { renewStudentGroupActivityReports } from './studentGroupActivityReports';

/** For when an activity has new dates, has ended, was handed back or is gone: what reports say of it is out of date. */
export function renewActivityReports() {
  renewStudentGroupActivityReports();
  renewAllClassroomsActivityReports();
  renewMobileActivityReport();
}
