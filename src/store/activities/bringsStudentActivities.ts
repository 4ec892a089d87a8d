import type { AppAction } from '../actionTable';

type Bringing = Extract<AppAction, { type: 'STUDENTACTIVITIESRESOURCE_FETCH_SUCCESS' | 'STUDENT_ACTIVITIES_FOUND' }>;

/** Whether a part of the student's activities has come, at a visit or beside it, with answers, corrections and hand-ins. */
export const bringsStudentActivities = (action: AppAction): action is Bringing =>
  action.type === 'STUDENTACTIVITIESRESOURCE_FETCH_SUCCESS' || action.type === 'STUDENT_ACTIVITIES_FOUND';
