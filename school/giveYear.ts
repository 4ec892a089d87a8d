import { range } from 'es-toolkit';
import { instant, localDate } from './dates';
import type { State } from './state/state';
import type { Answer, Feedback, WrittenActivity } from './wire/activities';

const day = 86_400_000;
/** From the first lesson to the last, in days. */
const length = 300;

interface Year {
  /** The activity whose class, chapter and form all the new ones get. */
  like: WrittenActivity;
  now: Date;
  activities?: number;
  questions?: number;
}

/**
 * Gives one class the homework of a whole year, each for a week. All students have answered it, and the teacher has
 * corrected it. The school's present year is moved, so that it ends soon, whatever the month. The exercises are in no
 * book: the homework can be listed, but not opened.
 */
export function giveYear(state: State, { like, now, activities = 300, questions = 12 }: Year): WrittenActivity[] {
  const students = like.assigned_students;
  const at = (days: number) => new Date(now.getTime() + days * day);
  const present = state.intervals.find((one) => one.start_date <= instant(now) && instant(now) < one.end_date);
  if (!present) throw new Error('The school has no present year');
  Object.assign(present, { start_date: instant(at(-length - 10)), end_date: instant(at(10)) });
  const given = range(activities).map((place): WrittenActivity => {
    const start = (place / activities - 1) * length;
    const id = crypto.randomUUID();
    return {
      ...like,
      id,
      title: `Lição ${place + 1}`,
      exercise_ids: range(questions).map((number) => `${id.slice(0, 23)}${number}`),
      created_at: instant(at(start)),
      start_date: localDate(at(start)),
      end_date: localDate(at(start + 7)),
    };
  });
  state.activities.push(...given);
  for (const { id: activity_id, exercise_ids, start_date, author_id } of given) {
    const when = start_date ?? '';
    const time = instant(new Date(when));
    for (const student of students) {
      state.deliveries.push({
        activity_id,
        membership_id: student,
        active_session_id: null,
        created_at: when,
        updated_at: when,
        started_at: when,
        finished_at: when,
        closed_at: null,
      });
      for (const exercise_id of exercise_ids) {
        const question_id = `${exercise_id}-1`;
        state.answers.push({
          activity_id,
          exercise_id,
          question_id,
          member_id: student,
          choice_id: null,
          text_answer: 'A água evapora, sobe e esfria.',
          photo_uris: [],
          attachments: [],
          is_final: true,
          recorded_at: time,
        } satisfies Answer);
        state.feedbacks.push({
          activity_id,
          student_id: student,
          teacher_id: author_id,
          exercise_id,
          question_id,
          comment: 'Muito bem. E depois?',
          grade: '75%',
          published: true,
          created_at: time,
          updated_at: time,
        } satisfies Feedback);
      }
    }
  }
  return given;
}
