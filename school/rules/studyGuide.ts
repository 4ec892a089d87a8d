import type dayjs from 'dayjs';
import { difference, groupBy, meanBy, partition, range, uniqBy } from 'es-toolkit';

import { withAddresses } from '../content/addresses';
import { exerciseBundle } from '../content/bundles';
import { hexId } from '../content/ids';
import { mondayOf, secondsUntil } from '../dates';
import type { Caller, School } from '../http';
import type { StoredStudyPlan } from '../state/state';
import type { WrittenActivity } from '../wire/activities';
import type { Card, Exercise } from '../wire/chapters';
import type { Level, StudyGuideReport, StudyPlanActivity } from '../wire/studyGuide';
import { activitiesFor, syllabiFor } from './access';
import { hasDelivered, scoringOf } from './activities';

const level = (value: number | null): Level => {
  if (value === null) return null;
  if (value < 0.5) return 'low';
  return value < 0.75 ? 'medium' : 'high';
};

/** Share handed in and average grade, each a fraction or null, as the student's own lists tell them. */
const results = (school: School, activities: WrittenActivity[], me: string) => {
  const delivered = activities.filter((activity) => hasDelivered(school, activity, me));
  const scorings = delivered
    .map((activity) => scoringOf(school, activity, me, true))
    .filter((scoring) => scoring.max_grade_given_graded_questions > 0);
  return {
    delivery: activities.length ? delivered.length / activities.length : null,
    grade: scorings.length
      ? meanBy(scorings, (one) => one.student_homework_grade_sum / one.max_grade_given_graded_questions)
      : null,
  };
};

/** A week runs from Monday to Sunday; its activities are those whose time ran out in it. */
export const weekReport = (school: School, caller: Caller, monday: dayjs.Dayjs): StudyGuideReport => {
  const me = caller.membership.id;
  const [from, to] = [monday.format('YYYY-MM-DD'), monday.add(6, 'day').format('YYYY-MM-DD')];
  const activities = activitiesFor(school, caller).filter(({ end_date }) => {
    const day = end_date?.slice(0, 10) ?? '';
    return day >= from && day <= to && secondsUntil(end_date, school.now()) === 0;
  });
  const week = results(school, activities, me);
  const byChapter = groupBy(
    activities.flatMap((activity) => activity.chapter_ids.map((id) => ({ id, activity }))),
    ({ id, activity }) => `${activity.syllabus_id} ${id}`,
  );
  return {
    week_start_date: from,
    week_end_date: to,
    weekly_delivery_rate: { level: level(week.delivery), value: week.delivery },
    weekly_grade_average: { level: level(week.grade), value: week.grade },
    chapter_performances: Object.entries(byChapter).map(([key, entries]) => {
      const [syllabus_id = '', chapter_id = ''] = key.split(' ');
      const chapter = results(
        school,
        entries.map((entry) => entry.activity),
        me,
      );
      return {
        chapter_id,
        syllabus_id,
        delivery_rate_level: level(chapter.delivery),
        delivery_rate: chapter.delivery,
        grade_level: level(chapter.grade),
        grade_average: chapter.grade,
      };
    }),
    study_plan: school.state.studyPlans.find((plan) => plan.membership_id === me && plan.end_date === to) ?? null,
    is_possible_to_create_study_plan: week.grade !== null,
  };
};

/** The latest weeks with results, newest first. */
export const weekReports = (school: School, caller: Caller, isWanted: (week: dayjs.Dayjs) => boolean) =>
  range(12)
    .map((ago) => mondayOf(school.now()).subtract(ago, 'week'))
    .filter(isWanted)
    .map((week) => weekReport(school, caller, week))
    .filter((report) => report.chapter_performances.length > 0);

/** What a student left behind in a chapter: homework that never came, and exercises with a wrong choice. */
const leftBehind = (school: School, chapterId: string, me: string) => {
  const closed = school.state.activities.filter(
    (activity) =>
      activity.chapter_ids.includes(chapterId) &&
      activity.assigned_students.includes(me) &&
      secondsUntil(activity.end_date, school.now()) === 0,
  );
  const [delivered, missed] = partition(closed, (activity) => hasDelivered(school, activity, me));
  const ids = new Set(delivered.map((activity) => activity.id));
  const wrong = school.state.answers.flatMap((answer) => {
    if (answer.member_id !== me || !answer.choice_id || !ids.has(answer.activity_id)) return [];
    const exercise = school.exercises.get(answer.exercise_id);
    const question = exercise?.questions.find((one) => one.question_id === answer.question_id);
    return exercise && question?.correct_choice_id !== answer.choice_id ? [exercise] : [];
  });
  return {
    missed: missed.find((activity) => activity.type === 'homework'),
    wrong: [...new Set(wrong)],
  };
};

/** A list of exercises, with the bundles that a device reads them from. */
const exerciseList = (exercises: Exercise[]) => {
  const bundles = exercises.map((exercise) => exerciseBundle(exercise, true));
  return {
    exercise_ids: exercises.map((exercise) => exercise.exercise_id),
    exercise_bundle_etags: bundles.map((bundle) => bundle.etag),
    exercise_bundle_uris: bundles.map((bundle) => bundle.uris),
  };
};

/** One step of each kind, then a second one of each, and so on. */
const inTurn = <Step extends { type: string }>(steps: Step[]): Step[] =>
  Object.values(groupBy(steps, (step) => step.type))
    .flatMap((ofKind) => ofKind.map((step, turn) => ({ step, turn })))
    .toSorted((a, b) => a.turn - b.turn)
    .map(({ step }) => step);

type Wishes = { firstChapterIds?: string[]; freeDays?: number[] };

/** The chapters that the student wants first, then those of the week and of earlier ones, the worst results first. */
const chaptersToRepeat = (school: School, caller: Caller, report: StudyGuideReport, firstChapterIds: string[]) => {
  const first = firstChapterIds.flatMap((chapter_id) =>
    syllabiFor(school, caller)
      .filter(({ periods }) =>
        periods.some((period) => period.chapter_plans.some((plan) => plan.chapter_id === chapter_id)),
      )
      .map((syllabus) => ({ chapter_id, syllabus_id: syllabus.id })),
  );
  const earlier = weekReports(school, caller, (week) => week.format('YYYY-MM-DD') < report.week_start_date);
  const chapters = [report, ...earlier].flatMap((week) =>
    week.chapter_performances.toSorted((a, b) => (a.grade_average ?? 0) - (b.grade_average ?? 0)),
  );
  return uniqBy([...first, ...chapters], ({ chapter_id, syllabus_id }) => `${syllabus_id} ${chapter_id}`);
};

const hasExercise = (card: Card): boolean =>
  card.boxes.some((box) => box.cells.some((cell) => cell.type === 'ExerciseCell'));

/** Steps of every kind, one or two a day. */
export const planWeek = (
  school: School,
  caller: Caller,
  report: StudyGuideReport,
  { firstChapterIds = [], freeDays = [] }: Wishes = {},
): StoredStudyPlan => {
  const me = caller.membership.id;
  const id = hexId('plan', me, report.week_end_date);
  const ideas = chaptersToRepeat(school, caller, report, firstChapterIds).flatMap(
    ({ chapter_id, syllabus_id }): Omit<StudyPlanActivity, 'id' | 'week_day'>[] => {
      const book = school.books.find(({ chapters }) => chapters.some(({ chapter }) => chapter.id === chapter_id));
      const found = book?.chapters.find(({ chapter }) => chapter.id === chapter_id);
      if (!book || !found) return [];
      const { cards, proposed_exercises, videos } = withAddresses(book, found, found.chapter);
      const step = {
        chapter_id,
        syllabus_id,
        is_basic_training: true,
        exercise_ids: [],
        exercise_bundle_etags: null,
        exercise_bundle_uris: null,
        homework_id: null,
        card_id: null,
        box_id: null,
        video_options: [],
        is_marked_as_done: false,
      };
      // Older chapters have no page of their own for practice.
      const practice = cards.find((card) => card.type === 'practice') ?? cards.find(hasExercise);
      const turn = cards.find((card) => card.boxes.some((box) => box.type === 'it_is_your_turn_v2'));
      const more = proposed_exercises.slice(0, 3);
      const { missed, wrong } = leftBehind(school, chapter_id, me);
      const missedExercises = missed?.exercise_ids.flatMap((id) => school.exercises.get(id) ?? []) ?? [];
      const [last] = [...found.exercises.values()].filter((exercise) => exercise.questions.length === 1).slice(-1);
      return [
        { ...step, type: 'read_chapter' },
        ...(turn ? [{ ...step, type: 'it_is_your_turn', card_id: turn.id }] : []),
        ...(practice ? [{ ...step, type: 'practice_exercise_list', card_id: practice.id }] : []),
        ...(missed
          ? [{ ...step, type: 'not_delivered_homework', homework_id: missed.id, ...exerciseList(missedExercises) }]
          : []),
        ...(wrong.length ? [{ ...step, type: 'low_performance_exercise_list', ...exerciseList(wrong) }] : []),
        ...(videos.length ? [{ ...step, type: 'watch_video', is_basic_training: false, video_options: videos }] : []),
        ...(more.length
          ? [{ ...step, type: 'vantel_exercise_list', is_basic_training: false, ...exerciseList(more) }]
          : []),
        ...(last
          ? [
              {
                ...step,
                type: 'self_assessment',
                is_basic_training: false,
                self_assessment_exercise: withAddresses(book, found, last),
              },
            ]
          : []),
      ];
    },
  );
  const days = difference(range(1, 6), freeDays);
  const steps = inTurn(ideas)
    .slice(0, 10)
    .map((step, at) => ({ ...step, id: hexId(id, String(at)), week_day: days[at % days.length] ?? 1 }));
  return {
    id,
    membership_id: me,
    start_date: report.week_start_date,
    end_date: report.week_end_date,
    activities_by_week_day: Object.fromEntries(
      range(1, 6).map((day) => [String(day), steps.filter((step) => step.week_day === day)]),
    ),
  };
};
