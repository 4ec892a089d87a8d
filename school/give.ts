import { instant, localDate, readDay } from './dates';
import type { State } from './state/state';
import type { WrittenActivity } from './wire/activities';

type Given = Partial<Pick<WrittenActivity, 'type' | 'is_draft' | 'exercise_ids'>> & {
  title: string;
  syllabus: string;
  group: string;
  /** Days from now, as in the tables of the sample: "-2 07:00". */
  start: string;
  end: string;
  /** Who gets it, by username, and of them who handed in and who only began. */
  students: string[];
  delivered?: string[];
  begun?: string[];
};

const find = <T>(records: T[], key: keyof T, name: string): T => {
  const found = records.find((record) => record[key] === name);
  if (!found) throw new Error(`The school has no "${name}"`);
  return found;
};

/** Gives some students an activity, for tests that name titles, counts or days: those of the sample may change. */
export const createGive = (state: State, now = () => new Date()) => {
  const idOf = (username: string) => find(state.memberships, 'user_id', find(state.users, 'username', username).id).id;

  return ({
    title,
    syllabus,
    group,
    start,
    end,
    students,
    delivered = [],
    begun = [],
    ...fields
  }: Given): WrittenActivity => {
    const today = now();
    const day = (text: string) => localDate(readDay(text, today) ?? today);
    const { id: syllabus_id, periods, teachers_membership_ids } = find(state.syllabi, 'display_name', syllabus);
    const { id: student_group_id, tag_ids } = find(state.studentGroups, 'name', group);
    const activity: WrittenActivity = {
      id: crypto.randomUUID(),
      type: 'homework',
      title,
      syllabus_id,
      student_group_id,
      tag_ids,
      author_id: teachers_membership_ids[0] ?? '',
      chapter_ids: periods.flatMap(({ chapter_plans }) => chapter_plans.map((plan) => plan.chapter_id)).slice(0, 1),
      exercise_ids: [],
      assigned_students: students.map(idOf),
      was_assigned_to_whole_class: false,
      start_date: day(start),
      end_date: day(end),
      created_at: instant(today),
      access_configuration: 'full_access',
      answer_kind: null,
      answer_kind_by_exercise_id: {},
      assignment_type: null,
      attachments: [],
      google_drive_uri: null,
      has_exceeded_deadline: false,
      instructions: null,
      intended_situation: 'home',
      is_draft: false,
      points_by_question_id: null,
      shuffle_exercises: false,
      ...fields,
    };
    state.activities.push(activity);
    for (const username of [...delivered, ...begun]) {
      const when = day(start);
      state.deliveries.push({
        activity_id: activity.id,
        membership_id: idOf(username),
        active_session_id: null,
        created_at: when,
        updated_at: when,
        started_at: when,
        finished_at: delivered.includes(username) ? when : null,
        closed_at: null,
      });
    }
    return activity;
  };
};
