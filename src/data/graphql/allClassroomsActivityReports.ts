import { activitiesAdapter } from '@/model/adapters/activitiesAdapter';
import { asSent, fields, listOf, optional, text, wallClock } from '@/model/adapters/readers';
import type { ClassroomActivityReport } from '@/model/records/activity';
import {
  getFetchPolicyWithExpiration,
  getQueryIdentifyingKey,
  refetchQueryAndRestartExpiration,
} from './queryExpiration';
import type { GraphQLQueryInfo } from './useQuery';

const QUERY_NAME = 'GetAllClassroomsActivityReportsByUserAccess';
const periodMs = 12 * 60 * 60 * 1000;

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

/** Reports on the activities of all classes that the user reaches. Dates as "YYYY-MM-DD". */
export function getGraphQLQueryInfo(variables: {
  startDate: string;
  endDate: string;
}): GraphQLQueryInfo<ReturnType<typeof dataAdapter>> {
  const key = getQueryIdentifyingKey(QUERY_NAME, variables);
  const [fetchPolicy, onFetchSuccess] = getFetchPolicyWithExpiration(periodMs, key);
  return { query, variables, dataAdapter, fetchPolicy, onFetchSuccess };
}

export const refetchAllClassroomsActivityReportsByUserAccessCache = () => refetchQueryAndRestartExpiration(QUERY_NAME);
