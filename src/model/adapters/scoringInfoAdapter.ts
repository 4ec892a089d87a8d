import type { ScoringInfo, StudentAccumulatedActivityScoring } from '@/model/records/activity';
import { expected, fields, number, optional, text } from './readers';

export const scoringInfoAdapter = {
  fromRemote(json: unknown): ScoringInfo {
    const read = fields(json);
    return {
      gradedQuestionCount: read('graded_question_count', optional(number)) ?? 0,
      maxGradeGivenGradedQuestions: read('max_grade_given_graded_questions', optional(number)) ?? 0,
      questionCount: read('question_count', expected(number)),
      studentHomeworkGradeSum: read('student_homework_grade_sum', optional(number)) ?? 0,
    };
  },
};

export const studentAccumulatedActivityScoringAdapter = {
  fromRemote(json: unknown): StudentAccumulatedActivityScoring {
    const read = fields(json);
    return {
      activityCountAccum: read('activity_count_accum', expected(number)),
      deliveredActivityCountAccum: read('delivered_activity_count_accum', expected(number)),
      deliveredActivityGradeAvgAccum: read('delivered_activity_grade_avg_accum', optional(number)) ?? null,
      gradedActivitiesCountAccumulated: read('graded_activities_count_accumulated', expected(number)),
      referenceDate: read('reference_date', expected(text)),
    };
  },
};
