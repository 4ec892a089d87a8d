import type { AppAction } from '../actionTable';

type Bringing = Extract<AppAction, { type: 'STUDENTACTIVITIESRESOURCE_FETCH_SUCCESS' | 'STUDENT_ACTIVITIES_FOUND' }>;

/** Whether the action brings some of the student's activities, with their answers, corrections and hand-ins. */
export const bringsStudentActivities = (action: AppAction): action is Bringing =>
  action.type === 'STUDENTACTIVITIESRESOURCE_FETCH_SUCCESS' || action.type === 'STUDENT_ACTIVITIES_FOUND';
