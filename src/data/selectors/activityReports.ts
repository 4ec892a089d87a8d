/*
 * Reads an activity's report: the statistics by question, and the students who have an entry among
 * the stored answers. Without a report both come out empty.
 */
import { createSelector } from 'reselect';
import type { QuestionStatistics } from '@/model/records/activity';
import type { AppState } from '@/store/appReducer';

/**
 * Shared, so that a missing report gives the same object at each call and readers see no change.
 */
const noQuestions: Record<string, QuestionStatistics> = {};

const getReport = (state: AppState, activityId: string) => state.activityReports[activityId];

export const getHomeworkStatisticsByQuestionId = (state: AppState, activityId: string) =>
  getReport(state, activityId)?.statistics.statisticsByQuestion ?? noQuestions;

/** The students of the report who gave any answer, sorted by name. */
export const getStudentsWhoDeliveredHomework = createSelector(
  [getReport, (state: AppState, activityId: string) => state.answers[activityId]],
  (report, answersByMember = {}) =>
    (report?.students ?? [])
      .filter(({ membershipId }) => membershipId in answersByMember)
      .sort((one, other) => one.name.localeCompare(other.name)),
);
