import type {
  ActivityReport,
  ActivityStatistics,
  ParticipationStatus,
  QuestionStatistics,
} from '@/model/records/activity';
import { readAssignedStudents } from './activitiesAdapter';
import { memberAdapter } from './memberAdapter';
import { asSent, fields, listOf, mapOf, number, optional, orNull, text } from './readers';
import { scoringInfoAdapter } from './scoringInfoAdapter';

export const activityReportAdapter = {
  fromRemote(json: unknown): ActivityReport {
    const read = fields(json);
    return {
      activityId: read('activity_id', text),
      participationStatusByMembershipId:
        read('participation_status_by_membership_id', optional(mapOf(text<ParticipationStatus>))) ?? {},
      statistics: read('statistics', readStatistics),
      students: read('_embedded.students', listOf(memberAdapter.fromRemote)),
      assignedStudentsByDeliveryInfo:
        read('_embedded.assigned_students_by_delivery_info', orNull(readAssignedStudents)) ?? {},
    };
  },
};

function readStatistics(json: unknown): Partial<ActivityStatistics> {
  const read = fields(json);
  const statisticsByQuestion = read('statistics_by_question', optional(mapOf(readQuestionStatistics)));
  // Old reports have statistics in another form. Such statistics are kept as they came, and never shown.
  if (!statisticsByQuestion) return asSent(json);
  return {
    statisticsByQuestion,
    statisticsByStudent: read('statistics_by_student', optional(mapOf(scoringInfoAdapter.fromRemote))) ?? {},
  };
}

function readQuestionStatistics(json: unknown): QuestionStatistics {
  const read = fields(json);
  return {
    gradedQuestionCount: read('graded_question_count', optional(number)) ?? 0,
    questionGradeSum: read('question_grade_sum', optional(number)) ?? undefined,
    choices: read('choices', optional(mapOf(number))),
  };
}
