import { createSelector } from 'reselect';
import { isExam } from '@/model/activities/kinds';
import type { AppState } from '@/store/appReducer';

/** The student's activities that this device knows, in whatever year, as they are listed. */
export const getListedActivities = createSelector([(state: AppState) => state.studentActivitiesResource], (lists) =>
  Object.values(lists).flatMap(({ data }) => data ?? []),
);

export const getListedExams = createSelector([getListedActivities], (activities) => activities.filter(isExam));

/** Right after a start the lists may not tell them yet, and after a restart only the lists do. */
export const getExamIds = createSelector(
  [getListedExams, (state: AppState) => state.examSyncStatus],
  (listed, begun) => new Set([...listed.map(({ id }) => id), ...Object.keys(begun)]),
);
