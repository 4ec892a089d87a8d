import { groupBy } from 'es-toolkit';
import { assignmentAnswer } from '../constants';
import { exerciseBundle } from '../content/bundles';
import { localDate, secondsUntil } from '../dates';
import type { School } from '../http';
import type { Delivery } from '../state/state';
import type {
  Activity,
  ActivityReport,
  Answer,
  Feedback,
  Participation,
  ScoringInfo,
  SyncData,
  WrittenActivity,
} from '../wire/activities';
import type { Question } from '../wire/chapters';
import { memberRecord } from './members';

type OfActivity = { activity_id: string };
const indexes = new WeakMap<readonly OfActivity[], { count: number; byActivity: Record<string, OfActivity[]> }>();

/** Finds records by an index, made anew for each new table and once one has grown: tables change in no other way. */
const ofActivity = <T extends OfActivity>(table: readonly T[], activityId: string): T[] => {
  let index = indexes.get(table);
  if (index?.count !== table.length) {
    index = { count: table.length, byActivity: groupBy(table, (one) => one.activity_id) };
    indexes.set(table, index);
  }
  return (index.byActivity[activityId] ?? []) as T[];
};

export const deliveryOf = ({ state }: School, activityId: string, memberId: string): Delivery | undefined =>
  ofActivity(state.deliveries, activityId).find((one) => one.membership_id === memberId);

const isOver = ({ end_date }: WrittenActivity, { now }: School): boolean => secondsUntil(end_date, now()) === 0;

/** How far a student is. Only their device hands in: the end of an exam alone does not. */
export const participationOf = (school: School, activity: WrittenActivity, memberId: string): Participation => {
  const delivery = deliveryOf(school, activity.id, memberId);
  if (delivery?.finished_at) return delivery.was_forced ? 'forced_delivery' : 'delivered';
  if (isOver(activity, school)) return 'not_delivered';
  return delivery?.started_at ? 'has_started' : 'hasnt_started';
};

export const hasDelivered = (school: School, activity: WrittenActivity, memberId: string): boolean =>
  ['delivered', 'forced_delivery'].includes(participationOf(school, activity, memberId));

export const deliveryInfo = (school: School, activity: WrittenActivity) => {
  const isDelivered = (id: string) => hasDelivered(school, activity, id);
  return {
    delivered: activity.assigned_students.filter(isDelivered),
    not_delivered: activity.assigned_students.filter((id) => !isDelivered(id)),
  };
};

const showsSolutions: WrittenActivity['access_configuration'][] = ['answers_and_solutions', 'full_access'];

/**
 * Exams bring their exercises in bundles, without solutions while students may not see them. So do activities with an
 * exercise that a teacher wrote, since no chapter has it.
 */
const bundlesOf = (school: School, activity: WrittenActivity, solved: boolean) => {
  const exercises = activity.exercise_ids.flatMap((id) => school.exercises.get(id) ?? []);
  const isBundled = activity.type === 'exam' || exercises.some((exercise) => exercise.is_authorial);
  const bundles = isBundled ? exercises.map((exercise) => exerciseBundle(exercise, solved)) : [];
  return {
    exercise_bundle_etags: bundles.length ? bundles.map((bundle) => bundle.etag) : null,
    exercise_bundle_uris: bundles.length ? bundles.map((bundle) => bundle.uris) : null,
  };
};

/** The activity with what only the service knows. */
export const activityRecord = (school: School, activity: WrittenActivity, forStudent = false): Activity => {
  const now = school.now();
  const toEnd = secondsUntil(activity.end_date, now);
  const hasEnded = isOver(activity, school);
  return {
    ...activity,
    ...bundlesOf(school, activity, !forStudent || (hasEnded && showsSolutions.includes(activity.access_configuration))),
    has_exceeded_deadline: hasEnded,
    seconds_to_start_date: secondsUntil(activity.start_date, now),
    seconds_to_end_date: toEnd,
    seconds_to_solutions_available: toEnd,
  };
};

export const syncData = (school: School, activity: WrittenActivity, memberId: string): SyncData => {
  const { start_date, end_date, ...record } = activityRecord(school, activity);
  return {
    activity_status: deliveryOf(school, activity.id, memberId) ?? null,
    start_date,
    end_date,
    seconds_to_start_date: record.seconds_to_start_date,
    seconds_to_end_date: record.seconds_to_end_date,
    seconds_to_solutions_available: record.seconds_to_solutions_available,
    show_solutions_after: end_date,
  };
};

/** Adds to a student's delivery status, which begins with the first thing they do. */
export const touchDelivery = (
  school: School,
  activityId: string,
  memberId: string,
  change: Partial<Delivery> = {},
): Delivery => {
  const now = localDate(school.now());
  const found = deliveryOf(school, activityId, memberId);
  if (found) return Object.assign(found, { updated_at: now }, change);
  const created: Delivery = {
    activity_id: activityId,
    membership_id: memberId,
    active_session_id: null,
    created_at: now,
    updated_at: now,
    started_at: now,
    finished_at: null,
    closed_at: null,
    ...change,
  };
  school.state.deliveries.push(created);
  return created;
};

/** The questions that get a grade. An assignment is one question as a whole. */
const questionsOf = (
  school: School,
  activity: WrittenActivity,
): { exerciseId: string; question: Pick<Question, 'question_id' | 'correct_choice_id'> }[] =>
  activity.type === 'assignment'
    ? [{ exerciseId: assignmentAnswer.exercise_id, question: { question_id: assignmentAnswer.question_id } }]
    : activity.exercise_ids.flatMap((exerciseId) =>
        (school.exercises.get(exerciseId)?.questions ?? []).map((question) => ({ exerciseId, question })),
      );

const isBlank = (answer: Answer | undefined): boolean =>
  !answer?.choice_id && !answer?.text_answer && !answer?.photo_uris.length && !answer?.attachments.length;

/**
 * A question's grade: a fraction, or points when the activity has points; null until it is graded. A question that was
 * handed in blank needs no teacher: its grade is 0.
 */
const gradeOf = (
  activity: WrittenActivity,
  question: Pick<Question, 'question_id' | 'correct_choice_id'>,
  answer: Answer | undefined,
  feedback: Feedback | undefined,
  isDelivered: boolean,
): number | null => {
  const most = activity.points_by_question_id?.[question.question_id] ?? 1;
  if (feedback?.grade) {
    return feedback.grade.endsWith('%') ? (Number.parseFloat(feedback.grade) / 100) * most : Number(feedback.grade);
  }
  if (question.correct_choice_id && answer?.choice_id) {
    return answer.choice_id === question.correct_choice_id ? most : 0;
  }
  return isDelivered && isBlank(answer) ? 0 : null;
};

export const answersOf = ({ state }: School, activityId: string, memberId?: string): Answer[] =>
  ofActivity(state.answers, activityId).filter((answer) => memberId === undefined || answer.member_id === memberId);

const gradesOf = (school: School, activity: WrittenActivity, memberId: string, onlyPublished: boolean) => {
  const answers = answersOf(school, activity.id, memberId);
  const isDelivered = hasDelivered(school, activity, memberId);
  return questionsOf(school, activity).map(({ question }) => {
    const answer = answers.find((one) => one.question_id === question.question_id);
    const feedback = ofActivity(school.state.feedbacks, activity.id).find(
      (one) =>
        one.student_id === memberId && one.question_id === question.question_id && (one.published || !onlyPublished),
    );
    return {
      questionId: question.question_id,
      choiceId: answer?.choice_id ?? null,
      most: activity.points_by_question_id?.[question.question_id] ?? 1,
      grade: gradeOf(activity, question, answer, feedback, isDelivered),
    };
  });
};

export const scoringOf = (
  school: School,
  activity: WrittenActivity,
  memberId: string,
  onlyPublished = false,
): ScoringInfo => {
  const grades = gradesOf(school, activity, memberId, onlyPublished);
  const graded = grades.filter(({ grade }) => grade !== null);
  return {
    question_count: grades.length,
    graded_question_count: graded.length,
    student_homework_grade_sum: graded.reduce((sum, { grade }) => sum + (grade ?? 0), 0),
    max_grade_given_graded_questions: graded.reduce((sum, { most }) => sum + most, 0),
  };
};

export const activityReport = (school: School, written: WrittenActivity): ActivityReport => {
  const { state } = school;
  const activity = activityRecord(school, written);
  const students = state.memberships.filter((member) => activity.assigned_students.includes(member.id));

  const byQuestion: ActivityReport['statistics']['statistics_by_question'] = {};
  for (const { question } of questionsOf(school, activity)) {
    byQuestion[question.question_id] = { graded_question_count: 0, question_grade_sum: 0, choices: {} };
  }
  for (const { id } of students) {
    for (const { questionId, choiceId, grade } of gradesOf(school, activity, id, false)) {
      const statistics = byQuestion[questionId];
      if (!statistics) continue;
      if (grade !== null) {
        statistics.graded_question_count += 1;
        statistics.question_grade_sum += grade;
      }
      if (choiceId) statistics.choices[choiceId] = (statistics.choices[choiceId] ?? 0) + 1;
    }
  }
  return {
    activity_id: activity.id,
    participation_status_by_membership_id: Object.fromEntries(
      students.map(({ id }) => [id, participationOf(school, activity, id)]),
    ),
    statistics: {
      statistics_by_question: byQuestion,
      statistics_by_student: Object.fromEntries(
        students
          .filter(({ id }) => hasDelivered(school, activity, id))
          .map(({ id }) => [id, scoringOf(school, activity, id)]),
      ),
    },
    _embedded: {
      activity,
      answers: answersOf(school, activity.id),
      feedbacks: ofActivity(state.feedbacks, activity.id),
      students: students.map((student) => memberRecord(state, student)),
      assigned_students_by_delivery_info: deliveryInfo(school, written),
    },
  };
};
