import { createSelector } from 'reselect';
import { isExam } from '@/model/activities/kinds';
import type { AppState } from '@/store/appReducer';

/** The student's activities on this device, of all years, with the homework that is hidden until it starts. */
export const getListedActivities = createSelector([(state: AppState) => state.studentActivitiesResource], (lists) =>
  Object.values(lists).flatMap(({ data }) => data ?? []),
);

export const getListedExams = createSelector([getListedActivities], (activities) => activities.filter(isExam));

/** The ids of all known exams. `examSyncStatus` adds those that have just begun, which the lists may still lack. */
export const getExamIds = createSelector(
  [getListedExams, (state: AppState) => state.examSyncStatus],
  (listed, begun) => new Set([...listed.map(({ id }) => id), ...Object.keys(begun)]),
);
