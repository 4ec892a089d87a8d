import { renewAllClassroomsActivityReports } from './allClassroomsActivityReports';
import { renewMobileActivityReport } from './mobileActivityReportQuery';
import { renewStudentGroupActivityReports } from './studentGroupActivityReports';

/** An activity has other dates, has ended, was given back to the class or is gone: what the reports say of it no longer holds. */
export function renewActivityReports() {
  renewStudentGroupActivityReports();
  renewAllClassroomsActivityReports();
  renewMobileActivityReport();
}
