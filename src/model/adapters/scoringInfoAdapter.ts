import type { ScoringInfo, StudentAccumulatedActivityScoring } from '@/model/records/activity';
import { fields, number, optional, text } from './readers';

export const scoringInfoAdapter = {
  fromRemote(json: unknown): ScoringInfo {
    const read = fields(json);
    return {
      gradedQuestionCount: read('graded_question_count', number),
      maxGradeGivenGradedQuestions: read('max_grade_given_graded_questions', optional(number)) ?? 0,
      questionCount: read('question_count', number),
      studentHomeworkGradeSum: read('student_homework_grade_sum', optional(number)) ?? 0,
    };
  },
};

export const studentAccumulatedActivityScoringAdapter = {
  fromRemote(json: unknown): StudentAccumulatedActivityScoring {
    const read = fields(json);
    return {
      activityCountAccum: read('activity_count_accum', number),
      deliveredActivityCountAccum: read('delivered_activity_count_accum', number),
      deliveredActivityGradeAvgAccum: read('delivered_activity_grade_avg_accum', optional(number)) ?? null,
      gradedActivitiesCountAccumulated: read('graded_activities_count_accumulated', number),
      referenceDate: read('reference_date', text),
    };
  },
};
