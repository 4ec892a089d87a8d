import { activitiesAdapter } from '@/model/adapters/activitiesAdapter';
import { asSent, fields, listOf, optional, text, wallClock } from '@/model/adapters/readers';
import type { ClassroomActivityReport } from '@/model/records/activity';
import { createReportQuery } from './createReportQuery';

const query = `
  query GetAllClassroomsActivityReportsByUserAccess($startDate: Date!, $endDate: Date!) {
    allClassroomsActivityReportsByUserAccess(startDate: $startDate, endDate: $endDate) {
      classroomActivityReports {
        id
        activity
        endDate
        startDate
        gradeAverage
        deliveryRate
        maxGrade
        isFullyGraded
      }
    }
  }
`;

function readReport(json: unknown): ClassroomActivityReport {
  const read = fields(json);
  return {
    ...asSent<ClassroomActivityReport>(json),
    activity: activitiesAdapter.convertOneFromRemote({ activity: JSON.parse(read('activity', text)) }),
    startDate: read('startDate', optional(wallClock)) ?? null,
    endDate: read('endDate', optional(wallClock)) ?? null,
  };
}

function dataAdapter(reply: unknown) {
  const readReports = (outer: unknown) => fields(outer)('classroomActivityReports', listOf(readReport));
  return {
    allTeacherActivityReportsWithActivityData:
      fields(reply)('allClassroomsActivityReportsByUserAccess', optional(readReports)) ?? [],
  };
}

/** Reports on the activities of all classes to which the user has access. Dates as "YYYY-MM-DD". */
const reports = createReportQuery<{ startDate: string; endDate: string }, ReturnType<typeof dataAdapter>>({
  name: 'GetAllClassroomsActivityReportsByUserAccess',
  query,
  dataAdapter,
});

export const getGraphQLQueryInfo = reports.getInfo;
export const refetchAllClassroomsActivityReportsByUserAccessCache = reports.refetch;
export const renewAllClassroomsActivityReports = reports.renew;
