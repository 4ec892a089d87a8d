import { asSent, fields, flag, listOf, optional } from '@/model/adapters/readers';
import type { ActivityType, ClassroomActivityReport } from '@/model/records/activity';
import { createReportQuery } from './createReportQuery';

export type StudentGroupActivityReport = Pick<
  ClassroomActivityReport,
  'id' | 'gradeAverage' | 'deliveryRate' | 'maxGrade'
> & { type: ActivityType; isFullyGraded: boolean };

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

interface Variables extends Record<string, string> {
  syllabusId: string;
  /** Empty for all classes of the syllabus. */
  studentGroupId: string;
  startDate: string;
  endDate: string;
}

/** Reports on the activities of a syllabus, for one class or for all. Dates as "YYYY-MM-DD". */
const reports = createReportQuery<Variables, ReturnType<typeof dataAdapter>>({
  name: 'GetStudentGroupActivityReportsData',
  query,
  dataAdapter,
});

export const getGraphQLQueryInfo = reports.getInfo;
export const refetchStudentGroupActivityReportsCache = reports.refetch;
export const renewStudentGroupActivityReports = reports.renew;
