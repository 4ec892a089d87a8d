import { createSelector } from 'reselect';
import type { QuestionStatistics, ScoringInfo } from '@/model/records/activity';
import type { AppState } from '@/store/appReducer';

const noStudents: Record<string, ScoringInfo> = {};
const noQuestions: Record<string, QuestionStatistics> = {};

const getReport = (state: AppState, activityId: string) => state.activityReports[activityId];

/** By membership id. */
export const getHomeworkStatisticsByStudentId = (state: AppState, activityId: string) =>
  getReport(state, activityId)?.statistics.statisticsByStudent ?? noStudents;

export const getHomeworkStatisticsByQuestionId = (state: AppState, activityId: string) =>
  getReport(state, activityId)?.statistics.statisticsByQuestion ?? noQuestions;

export const getStudentHomeworkStatistics = (state: AppState, activityId: string, membershipId: string) =>
  getHomeworkStatisticsByStudentId(state, activityId)[membershipId];

/** The students of the report who gave any answer, by name. */
export const getStudentsWhoDeliveredHomework = createSelector(
  [getReport, (state: AppState, activityId: string) => state.answers[activityId]],
  (report, answersByMember = {}) =>
    (report?.students ?? [])
      .filter(({ membershipId }) => membershipId in answersByMember)
      .sort((one, other) => one.name.localeCompare(other.name)),
);
