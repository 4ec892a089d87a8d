import { ActivityAnswer } from '@/model/models/ActivityAnswer';
import type { StudentActivities } from '@/model/records/activity';

/** The answers that come along with the list of a student's activities. */
export const readListedAnswers = (
  embedded: StudentActivities['embedded'],
  isWanted: (activityId: string) => boolean = () => true,
): ActivityAnswer[] =>
  (embedded?.answers ?? [])
    .filter(({ activityId }) => isWanted(activityId))
    .map((answer) => new ActivityAnswer(answer));
