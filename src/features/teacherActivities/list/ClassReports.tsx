/*
 * Asks for the activity reports of a syllabus in an interval and hands them up as a map through
 * onReports. The query runs inside QueryReply, and on success a child without any output passes
 * the reports on from an effect. The list is drawn beside this, so a slow or failed query costs it
 * the averages and not the cards.
 */
import { useEffect } from 'react';
import { dateAsString } from '@/common/dateUtils';
import { getGraphQLQueryInfo, type StudentGroupActivityReport } from '@/data/graphql/studentGroupActivityReports';
import { QueryReply } from '@/kit/gates/QueryReply';
import type { SyllabusInterval } from '@/model/records/syllabus';

/** Keyed by activity id. */
export type ReportsById = ReadonlyMap<string, StudentGroupActivityReport>;

/**
 * The starting value before a reply: a lookup gives undefined, and the card is drawn without
 * averages.
 */
export const noReports: ReportsById = new Map();

interface ClassReportsProps {
  interval: SyllabusInterval;
  syllabusId: string;
  /** Absent in a list with the activities of all classes. */
  studentGroupId?: string | null;
  /**
   * Must keep its identity between renders, as a useState setter does. The effect in Received
   * depends on it, and a new function each time would send a new map up again and again.
   */
  onReports(reports: ReportsById): void;
}

/** Brings the averages of activities to their list, which doesn't wait for them. */
export function ClassReports({ interval, syllabusId, studentGroupId, onReports }: ClassReportsProps) {
  const info = getGraphQLQueryInfo({
    syllabusId,
    studentGroupId: studentGroupId ?? '',
    startDate: dateAsString(interval.startDate),
    endDate: dateAsString(interval.endDate),
  });
  return (
    <QueryReply info={info}>
      {(query) =>
        query.status === 'success' &&
        query.data && <Received onReports={onReports} reports={query.data.studentGroupActivityReports} />
      }
    </QueryReply>
  );
}

interface ReceivedProps extends Pick<ClassReportsProps, 'onReports'> {
  reports: StudentGroupActivityReport[];
}

function Received({ reports, onReports }: ReceivedProps) {
  // Runs as an effect because it sets state in a parent, which must not happen during render. Of
  // reports with the same id the map keeps the last, so rivers, rivers, seas becomes two entries.
  useEffect(() => onReports(new Map(reports.map((report) => [report.id, report]))), [reports, onReports]);
  return null;
}
