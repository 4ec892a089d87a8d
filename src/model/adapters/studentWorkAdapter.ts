import { uniq } from 'es-toolkit';
import type { StudentActivities } from '@/model/records/activity';
import { answerAdapter } from './answerAdapter';
import { exerciseAnswerFeedbackAdapter } from './exerciseAnswerFeedbackAdapter';
import { asSent, fields, flag, listOf, mapOf, optional, type Reader, text } from './readers';

/** What comes along with a student's activities: the answers, the feedback, and what was handed in. */
export function readStudentWork(json: unknown): NonNullable<StudentActivities['embedded']> {
  const read = fields(json ?? {});
  return {
    answers: Object.entries(read('answers', byActivity(asSent))).flatMap(([activityId, answers]) =>
      listOf((answer) => answerAdapter.fromRemote({ ...asSent(answer), activity_id: activityId }))(answers),
    ),
    feedbacks: read('feedbacks', optional(listOf(exerciseAnswerFeedbackAdapter.fromRemote))) ?? [],
    handedInActivityIds: readHandedInActivityIds(json),
  };
}

const byActivity =
  <T>(read: Reader<T>): Reader<Record<string, T[]>> =>
  (value) =>
    optional(mapOf(listOf(read)))(value) ?? {};

/** An activity is handed in if its delivery status says so or, without a status, if one of its answers is final. */
function readHandedInActivityIds(json: unknown): string[] {
  const read = fields(json ?? {});
  const statuses = read('activity_status', optional(mapOf(readStatus))) ?? {};
  const answers = read('answers', byActivity(isFinal));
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
