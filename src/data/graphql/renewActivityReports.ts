import { renewAllClassroomsActivityReports } from './allClassroomsActivityReports';
import { renewStudentGroupActivityReports } from './studentGroupActivityReports';

/** An activity has other dates, has ended or is gone: what the reports say of it no longer holds. */
export function renewActivityReports() {
  renewStudentGroupActivityReports();
  renewAllClassroomsActivityReports();
}
