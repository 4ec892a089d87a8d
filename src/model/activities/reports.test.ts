import { colors } from '@/common/styles/colors';
import { Chapter } from '@/model/models/Chapter';
import { HomeworkPerformanceLevel } from '@/model/models/HomeworkPerformanceLevel';
import { ratingService } from '@/model/ratings/ratingService';
import {
  getActivityAssignedStudentsCount,
  getActivityDeliveryRate,
  getAverageActivityDeliveryRate,
  hasStudentDeliveredExam,
} from './deliveries';
import { makeActivity, makeExercise } from './fixtures';
import {
  computeActivityGradeAverageFromStatistics,
  computeStudentActivityGradeAverage,
  getHomeworkGradeAverage,
  getHomeworkMaxGrade,
  getStudentHomeworkGradeAverage,
  getStudentSyllabusGradeAverage,
  isFeedbackCustomGrade,
} from './grades';
import { evaluateDeliveryRatePerformance, evaluateGradePerformance, getPerformanceColor } from './performance';
import { getActivityQuestionInfo, getActivityQuestionStatistics, getHomeworkExerciseInfo } from './questionRows';

const members = (count: number) => Array.from({ length: count }, (_, index) => `member ${index}`);
const delivery = (delivered: number, notDelivered: number) => ({
  assignedStudentsByDeliveryInfo: { delivered: members(delivered), notDelivered: members(notDelivered) },
});

test('deliveries are counted over all assigned students', () => {
  expect(getActivityAssignedStudentsCount(delivery(1, 2))).toBe(3);
  expect(getActivityDeliveryRate(delivery(1, 2))).toBeCloseTo(1 / 3);
  expect(getActivityDeliveryRate({})).toBe(0);
  expect(getAverageActivityDeliveryRate([delivery(10, 0), delivery(0, 30)])).toBe(0.25);
  expect(getAverageActivityDeliveryRate([])).toBe(0);
  expect([hasStudentDeliveredExam('forced_delivery'), hasStudentDeliveredExam('has_started')]).toEqual([true, false]);
});

test('the maximum grade adds up points, also those sent as texts', () => {
  expect(getHomeworkMaxGrade({ pointsByQuestionId: { a: 4, b: '6' } })).toBe(10);
  expect(getHomeworkMaxGrade({ pointsByQuestionId: { a: 0, b: null } })).toBeNull();
  expect(getHomeworkMaxGrade({ pointsByQuestionId: { a: 4, b: undefined as never } })).toBe(4);
  expect(getHomeworkMaxGrade({ pointsByQuestionId: { a: 'quatro' } })).toBeNull();
  expect(getHomeworkMaxGrade({})).toBeNull();
});

test('a student’s grade waits for every gradable question', () => {
  const scoring = (gradedQuestionCount: number) => ({ gradedQuestionCount, studentHomeworkGradeSum: 3 });
  expect(computeStudentActivityGradeAverage(scoring(3), 4, null)).toBeNull();
  expect(computeStudentActivityGradeAverage(scoring(4), 4, null)).toBe(0.75);
  expect(computeStudentActivityGradeAverage(scoring(4), 4, 10)).toBe(3);
  expect(computeStudentActivityGradeAverage({}, 0, null)).toBeNull();
  expect(computeActivityGradeAverageFromStatistics({ gradedQuestionCount: 3, studentHomeworkGradeSum: 2 }, null)).toBe(
    0.67,
  );
});

test('averages leave open activities out', () => {
  const open = { hasExceededDeadline: false, gradedQuestionCount: 2, studentHomeworkGradeSum: 2 };
  const ended = { hasExceededDeadline: true, gradedQuestionCount: 2, studentHomeworkGradeSum: 0.25 };
  expect(getStudentHomeworkGradeAverage(open)).toBeNull();
  expect(getStudentSyllabusGradeAverage([open, ended])).toBe(13);
});

test('the class average is per student with points, else per question', () => {
  const scoring = { ana: { gradedQuestionCount: 2, studentHomeworkGradeSum: 3 }, bia: { gradedQuestionCount: 0 } };
  expect(getHomeworkGradeAverage(scoring, true)).toBe(1.5);
  expect(getHomeworkGradeAverage({ ana: { gradedQuestionCount: 4, studentHomeworkGradeSum: 3 } })).toBe(0.75);
  expect(getHomeworkGradeAverage({})).toBeNull();
});

test('only grades between the preset steps are custom', () => {
  expect(['75%', 100, 'x', '', '30%', 12.5].map(isFeedbackCustomGrade)).toEqual([
    false,
    false,
    false,
    false,
    true,
    true,
  ]);
});

describe('question rows', () => {
  const exercises = [makeExercise('one', 'MultipleChoice', 'Essay'), makeExercise('two', 'Essay')];
  const activity = makeActivity({
    exerciseIds: ['two', 'gone', 'one'],
    pointsByQuestionId: { 'one-1': 2 },
    answerKindByExerciseId: { two: 'photo' },
  });

  it('follow the exercises as shown', () => {
    expect(getActivityQuestionInfo({ activity, exercises })).toMatchObject([
      { questionId: 'one-1', exerciseIndex: 0, maxGrade: 2, correctChoiceId: 'b', choiceNameById: { a: 'A', b: 'B' } },
      { questionId: 'one-2', questionIndex: 1, maxGrade: undefined, choiceNameById: null },
      { questionId: 'two-1', exerciseIndex: 1, answerKind: 'photo', belongToCompoundExercise: false },
    ]);
  });

  it('of whole exercises follow the activity', () => {
    const choice = makeExercise('gone', 'MultipleChoice');
    const withoutChoices = { correctChoiceId: null, choiceNameById: null };
    const chapter = Chapter.load({ id: 'chapter', cards: [], exclusiveExercises: [...exercises, choice] } as never);
    expect(getHomeworkExerciseInfo({ ...activity, exerciseIds: ['two', 'three', 'gone', 'one'] }, chapter)).toEqual([
      { id: 'two', index: 0, answerKind: 'photo', isMultipleChoice: false, isCompound: false, ...withoutChoices },
      {
        id: 'gone',
        index: 1,
        isMultipleChoice: true,
        isCompound: false,
        correctChoiceId: 'b',
        choiceNameById: { a: 'A', b: 'B' },
      },
      { id: 'one', index: 2, isMultipleChoice: false, isCompound: true, ...withoutChoices },
    ]);
  });

  it('of an assignment are one', () => {
    const assignment = makeActivity({ type: 'assignment', answerKind: 'photo', pointsByQuestionId: { x: 10 } });
    expect(getActivityQuestionInfo({ activity: assignment, exercises })).toMatchObject([
      { exerciseId: '0', questionId: '0-0-0-0-0', answerKind: 'photo', maxGrade: 10 },
    ]);
  });

  it('take the numbers of the whole exercise where its questions have none', () => {
    const ofExercise = { gradedQuestionCount: 5, questionGradeSum: 4 };
    const ofQuestion = { gradedQuestionCount: 1, questionGradeSum: 1 };
    expect(getActivityQuestionStatistics(activity, exercises, { one: ofExercise, 'one-2': ofQuestion })).toMatchObject([
      { exerciseIndex: 0, gradedQuestionCount: undefined },
      { exerciseIndex: 1, questionIndex: 0, ...ofExercise },
      { exerciseIndex: 1, questionIndex: 1, ...ofQuestion },
    ]);
  });
});

describe('performance', () => {
  const { LOW, MEDIUM, HIGH } = HomeworkPerformanceLevel;

  it('of deliveries is low up to 0.4', () => {
    expect([0, 0.4, 0.41, 0.7, 1, 1.2, '0.5', Number.NaN, null].map(evaluateDeliveryRatePerformance)).toEqual([
      LOW,
      LOW,
      MEDIUM,
      HIGH,
      HIGH,
      null,
      null,
      null,
      null,
    ]);
  });

  it.each([
    [4, 10, LOW],
    [5, 10, MEDIUM],
    [7.99, 10, MEDIUM],
    [7.9996, 10, HIGH],
    [0.9, undefined, HIGH],
    [0, 10, LOW],
    [null, 10, null],
  ])('of the grade %s of %s is %s', (grade, maxGrade, level) => {
    expect(evaluateGradePerformance(grade, maxGrade)).toBe(level);
  });

  it('without a level is grey', () => {
    expect(getPerformanceColor(null, 'darker')).toBe(colors.NEUTRAL_XDARK);
    expect(getPerformanceColor(MEDIUM)).toBe(colors.FEEDBACK_ATTENTION_DARKEST);
  });
});

test('a rating key is read back to what it was built from', () => {
  const video = { type: 'videoRating', syllabusId: 'a', chapterId: 'b', videoId: 'c' } as const;
  const solution = {
    type: 'solutionRating',
    syllabusId: 'a',
    chapterId: 'b',
    exerciseId: 'c',
    questionId: 'd',
  } as const;
  expect(ratingService.buildKey(solution)).toBe('a/b/c/d');
  expect(ratingService.desserializeBase('solutionRating', 'a/b/c/d')).toEqual(solution);
  expect(ratingService.desserializeBase('videoRating', ratingService.buildKey(video))).toEqual(video);
});
