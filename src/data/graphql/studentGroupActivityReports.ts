import { asSent, fields, flag, listOf, optional } from '@/model/adapters/readers';
import type { ActivityType, ClassroomActivityReport } from '@/model/records/activity';
import {
  getFetchPolicyWithExpiration,
  getQueryIdentifyingKey,
  refetchQueryAndRestartExpiration,
} from './queryExpiration';
import type { GraphQLQueryInfo } from './useQuery';

export type StudentGroupActivityReport = Pick<
  ClassroomActivityReport,
  'id' | 'gradeAverage' | 'deliveryRate' | 'maxGrade'
> & { type: ActivityType; isFullyGraded: boolean };

const QUERY_NAME = 'GetStudentGroupActivityReportsData';
const periodMs = 12 * 60 * 60 * 1000;

const query = `
  query GetStudentGroupActivityReportsData(
    $syllabusId: String!
    $studentGroupId: String!
    $startDate: Date!
    $endDate: Date!
  ) {
    singleClassroomActivityReports(
      syllabusId: $syllabusId
      studentGroupId: $studentGroupId
      startDate: $startDate
      endDate: $endDate
    ) {
      singleClassroomActivityReports {
        type
        id
        gradeAverage
        deliveryRate
        maxGrade
        isFullyGraded
      }
    }
  }
`;

function readReport(json: unknown): StudentGroupActivityReport {
  const isFullyGraded = fields(json)('isFullyGraded', optional(flag)) ?? true;
  return { ...asSent<StudentGroupActivityReport>(json), isFullyGraded };
}

function dataAdapter(reply: unknown) {
  const readReports = (outer: unknown) => fields(outer)('singleClassroomActivityReports', listOf(readReport));
  return { studentGroupActivityReports: fields(reply)('singleClassroomActivityReports', optional(readReports)) ?? [] };
}

/** Reports on the activities of one class in one syllabus. Dates as "YYYY-MM-DD". */
export function getGraphQLQueryInfo(variables: {
  syllabusId: string;
  /** Empty for a list without a class. */
  studentGroupId: string;
  startDate: string;
  endDate: string;
}): GraphQLQueryInfo<ReturnType<typeof dataAdapter>> {
  const key = getQueryIdentifyingKey(QUERY_NAME, variables);
  const [fetchPolicy, onFetchSuccess] = getFetchPolicyWithExpiration(periodMs, key);
  return { query, variables, dataAdapter, fetchPolicy, onFetchSuccess };
}

export const refetchStudentGroupActivityReportsCache = () => refetchQueryAndRestartExpiration(QUERY_NAME);
