import { orderedYearTagIds, schoolYearSegmentIdByYearId } from '@/model/tags/schoolYears';
import { finalSegmentIds } from '@/model/tags/segments';

/** False also for a student whose school year is not known. */
export function isStudentKnowinglyNotInitialYear({ tagIds }: { tagIds: string[] }) {
  const schoolYearId = tagIds.find((id) => orderedYearTagIds.includes(id));
  const segmentId = schoolYearId && schoolYearSegmentIdByYearId[schoolYearId];
  return Boolean(segmentId && finalSegmentIds.includes(segmentId));
}
