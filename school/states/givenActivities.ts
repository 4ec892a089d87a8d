import { secondsUntil } from '../dates';
import type { School } from '../http';
import { answersOf, deliveryOf, participationOf, scoringOf } from '../rules/activities';
import type { Answer, Feedback, Participation, ScoringInfo, WrittenActivity } from '../wire/activities';
import type { Exercise } from '../wire/chapters';
import { type Place, usernameOf } from './sample';

export type Given = {
  activity: WrittenActivity;
  exercises: Exercise[];
  time: 'depois' | 'aberta' | 'encerrada';
  secondsLeft: number | null;
  how: Participation;
  endedByTeacher: boolean;
  isOfEarlierYear: boolean;
  answers: Answer[];
  /** Those that the student may read. */
  feedbacks: Feedback[];
  scoring: ScoringInfo;
  /** How many students have found the same page helpful for the same exercise, at most. */
  recommending: number;
};

const timeOf = ({ start_date, end_date }: WrittenActivity, now: Date): Given['time'] => {
  if (secondsUntil(start_date, now)) return 'depois';
  return secondsUntil(end_date, now) === 0 ? 'encerrada' : 'aberta';
};

/** Each activity once for every student who has it. */
export const listGiven = (school: School): (Given & Place)[] =>
  school.state.activities
    .filter((activity) => activity.start_date && !activity.is_draft)
    .flatMap((activity) =>
      activity.assigned_students.map((student) => {
        const marks = school.state.helpedMes.filter((mark) => mark.homework_id === activity.id);
        return {
          who: usernameOf(school, student),
          where: activity.title || '(sem título)',
          activity,
          exercises: activity.exercise_ids.flatMap((id) => school.exercises.get(id) ?? []),
          time: timeOf(activity, school.now()),
          secondsLeft: secondsUntil(activity.end_date, school.now()),
          how: participationOf(school, activity, student),
          endedByTeacher: Boolean(deliveryOf(school, activity.id, student)?.closed_at),
          isOfEarlierYear: activity.created_at < (school.state.intervals[0]?.start_date ?? ''),
          answers: answersOf(school, activity.id, student),
          feedbacks: school.state.feedbacks.filter(
            (one) => one.activity_id === activity.id && one.student_id === student && one.published,
          ),
          scoring: scoringOf(school, activity, student, true),
          recommending: Math.max(
            0,
            ...marks.map(
              (mark) =>
                marks.filter((one) => one.card_id === mark.card_id && one.exercise_id === mark.exercise_id).length,
            ),
          ),
        };
      }),
    );
