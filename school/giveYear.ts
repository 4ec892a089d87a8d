import { range } from 'es-toolkit';
import { instant, localDate } from './dates';
import type { State } from './state/state';
import type { Answer, Feedback, WrittenActivity } from './wire/activities';

const day = 86_400_000;

interface Year {
  /** It gives its class, its chapter and its form to all of them. */
  like: WrittenActivity;
  now: Date;
  activities?: number;
  questions?: number;
}

/**
 * What a school year leaves behind for one class: a week of homework each, that all have answered and the teacher has
 * corrected. The last of it ends tomorrow. Its exercises are in no book, so it can be listed but not opened.
 */
export function giveYear(state: State, { like, now, activities = 300, questions = 12 }: Year): WrittenActivity[] {
  const students = like.assigned_students;
  // School begins in February.
  const first = new Date(now.getFullYear(), 1, 5, 7).getTime();
  const last = now.getTime() - 6 * day;
  const given = range(activities).map((at): WrittenActivity => {
    const start = first + ((last - first) * at) / (activities - 1);
    const id = crypto.randomUUID();
    return {
      ...like,
      id,
      title: `Lição ${at + 1}`,
      exercise_ids: range(questions).map((number) => `${id.slice(0, 23)}${number}`),
      created_at: instant(new Date(start)),
      start_date: localDate(new Date(start)),
      end_date: localDate(new Date(start + 7 * day)),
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
