import { defaultExerciseIdForAssignment, defaultQuestionIdForAssignment } from '@/model/answers/assignmentIds';
import { getExercises } from '@/model/answers/chapterExercises';
import {
  getChoiceNameById,
  getCorrectChoiceId,
  getExerciseKind,
  getQuestionChoiceNameById,
  getQuestionCorrectChoiceId,
} from '@/model/answers/questions';
import type { Chapter } from '@/model/models/Chapter';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { Activity, AnswerKind, QuestionStatistics } from '@/model/records/activity';
import { getHomeworkMaxGrade, getQuestionMaxGrade } from './grades';
import { isAssignment } from './kinds';

interface QuestionPlace {
  /** Both from 0. */
  exerciseIndex: number;
  questionIndex: number;
  isMultipleChoice: boolean;
  /** The exercise has several questions. */
  belongToCompoundExercise: boolean;
  /** Points; absent where the activity gives none. */
  maxGrade?: number | null;
}

/** One question of a student's report or of the grading screens. */
export interface QuestionInfo extends QuestionPlace {
  exerciseId: string;
  questionId: string;
  answerKind?: AnswerKind | null;
  /** The letter of each choice; null without choices. */
  choiceNameById: Record<string, string> | null;
  correctChoiceId: string | null;
}

/** One question of a teacher's report; without counts where the school sends none. */
export interface QuestionStatisticsRow extends QuestionPlace {
  questionGradeSum?: number;
  gradedQuestionCount?: number;
}

/** One exercise of a homework. */
export interface HomeworkExerciseInfo extends Pick<QuestionInfo, 'answerKind' | 'choiceNameById' | 'correctChoiceId'> {
  id: string;
  /** From 0. */
  index: number;
  isMultipleChoice: boolean;
  isCompound: boolean;
}

const getPlacedQuestions = (activity: Activity, exercises: ExerciseV2[]) =>
  exercises.flatMap((exercise, exerciseIndex) =>
    exercise.questions.map((question, questionIndex) => ({
      exercise,
      question,
      place: {
        exerciseIndex,
        questionIndex,
        isMultipleChoice: question.type === 'MultipleChoice',
        belongToCompoundExercise: exercise.questions.length > 1,
        maxGrade: getQuestionMaxGrade(activity, question.questionId),
      },
    })),
  );

/** Takes the exercises in the order in which they are shown. */
export const getExercisesQuestionInfo = (activity: Activity, exercises: ExerciseV2[]): QuestionInfo[] =>
  getPlacedQuestions(activity, exercises).map(({ exercise, question, place }) => ({
    ...place,
    exerciseId: exercise.exerciseId,
    questionId: question.questionId,
    answerKind: activity.answerKindByExerciseId?.[exercise.exerciseId],
    choiceNameById: getQuestionChoiceNameById(question),
    correctChoiceId: getQuestionCorrectChoiceId(question),
  }));

export const getAssignmentQuestionInfo = (activity: Activity): QuestionInfo[] => [
  {
    exerciseId: defaultExerciseIdForAssignment,
    questionId: defaultQuestionIdForAssignment,
    exerciseIndex: 0,
    questionIndex: 0,
    answerKind: activity.answerKind,
    maxGrade: getHomeworkMaxGrade(activity),
    isMultipleChoice: false,
    choiceNameById: null,
    correctChoiceId: null,
    belongToCompoundExercise: false,
  },
];

export const getActivityQuestionInfo = ({ activity, exercises }: { activity: Activity; exercises: ExerciseV2[] }) =>
  isAssignment(activity) ? getAssignmentQuestionInfo(activity) : getExercisesQuestionInfo(activity, exercises);

/** Answers given to a whole exercise are counted under its id: they stand for each of its questions. */
export function getActivityQuestionStatistics(
  activity: Activity,
  exercises: ExerciseV2[],
  statisticsByQuestion: Record<string, QuestionStatistics> = {},
): QuestionStatisticsRow[] {
  const exercisesById = new Map(exercises.map((exercise) => [exercise.id, exercise]));
  const ofActivity = activity.exerciseIds.flatMap((id) => exercisesById.get(id) ?? []);
  return getPlacedQuestions(activity, ofActivity).map(({ exercise, question, place }) => {
    const statistics = statisticsByQuestion[question.questionId] ?? statisticsByQuestion[exercise.exerciseId];
    return {
      ...place,
      questionGradeSum: statistics?.questionGradeSum,
      gradedQuestionCount: statistics?.gradedQuestionCount,
    };
  });
}

export const getHomeworkExerciseInfo = (activity: Activity, chapter: Chapter): HomeworkExerciseInfo[] =>
  getExercises(chapter, activity.exerciseIds).map((exercise, index) => ({
    id: exercise.id,
    index,
    answerKind: activity.answerKindByExerciseId?.[exercise.id],
    isMultipleChoice: getExerciseKind(exercise) === 'MultipleChoice',
    choiceNameById: getChoiceNameById(exercise),
    correctChoiceId: getCorrectChoiceId(exercise),
    isCompound: exercise.questions.length > 1,
  }));

export const getHomeworkExercisesCount = ({ exerciseIds }: Partial<Pick<Activity, 'exerciseIds'>>) =>
  exerciseIds?.length;
