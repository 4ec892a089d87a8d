/*
 * Chooses the screen for a step by its type and builds the props for it. The common props in step
 * are passed on, and each builder adds the fields its screen needs.
 */
import type { Route } from '@/kit/navigation';
import type { StudyPlanActivityType } from '@/model/studyGuide/activitiesInfo';
import type { ShownActivity } from '@/model/studyGuide/joinWeek';
import type { StepProps } from '../activities/useStep';

type GetRoute = (activity: ShownActivity, step: Omit<StepProps, 'navigator'>, color: string) => Route;

/**
 * The one builder that passes the colour on. Null options become an empty list.
 */
const getVideos: GetRoute = ({ videoOptions }, step, color) => ({
  screen: 'StudyPlanVideoActivity',
  props: { ...step, color, videoOptions: videoOptions ?? [] },
});

/**
 * Called while the table below is built, and returns the builder itself. Without an argument the
 * page gets no box to scroll to.
 */
const getPage =
  (scrollToBoxType?: string): GetRoute =>
  ({ cardId }, step) => ({
    screen: 'StudyPlanRecommendedChapterReview',
    props: { ...step, cardId: cardId ?? undefined, scrollToBoxType },
  });

const getExercises: GetRoute = (activity, step) => ({
  screen: 'StudyPlanRecommendedHomework',
  props: {
    ...step,
    exerciseIds: activity.exerciseIds ?? [],
    exerciseBundleURIs: activity.exerciseBundleURIs ?? [],
    exerciseBundleEtags: activity.exerciseBundleEtags ?? [],
    homeworkId: activity.homeworkId ?? undefined,
    selfAssessmentExercise: activity.selfAssessmentExercise,
  },
});

/**
 * Being a Record over the type, it fails to compile if a new type of step has no entry.
 */
const routes: Record<StudyPlanActivityType, GetRoute> = {
  watch_video: getVideos,
  // Passes neither a card nor a box.
  read_chapter: (_, step) => ({ screen: 'StudyPlanRecommendedChapterReview', props: step }),
  practice_exercise_list: getPage(),
  it_is_your_turn: getPage('it_is_your_turn_v2'),
  not_delivered_homework: getExercises,
  vantel_exercise_list: getExercises,
  low_performance_exercise_list: getExercises,
  self_assessment: getExercises,
};

/** The screen on which a step is done, with its props. */
export const getActivityRoute: GetRoute = (activity, ...rest) => routes[activity.type](activity, ...rest);
