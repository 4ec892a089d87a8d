import { uniq } from 'es-toolkit';
import type { StudentActivities } from '@/model/records/activity';
import { fields, flag, listOf, mapOf, optional, text } from './readers';

/** Ids of the activities that the student has handed in. Where there is a delivery status it decides. */
export function readHandedInActivityIds(embedded: StudentActivities['embedded']): string[] {
  const read = fields(embedded ?? {});
  const statuses = read('activity_status', optional(mapOf(readStatus))) ?? {};
  const answers = read('answers', optional(mapOf(listOf(isFinal)))) ?? {};
  return uniq([
    ...Object.values(statuses).flatMap(({ activityId, isFinished }) => (isFinished ? [activityId] : [])),
    ...Object.keys(answers).filter((id) => !(id in statuses) && answers[id]?.includes(true)),
  ]);
}

const readStatus = (json: unknown) => {
  const read = fields(json);
  return { activityId: read('activity_id', text), isFinished: Boolean(read('finished_at', optional(text))) };
};

const isFinal = (answer: unknown) => fields(answer)('is_final', flag);
