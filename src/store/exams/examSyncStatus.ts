import type { AppAction } from '../actionTable';
import type { ExamActions } from './examActions';

/** The outcome of the latest start, sync or device change of an exam; "removed": the service no longer has it. */
export type ExamSyncStatus =
  'pending' | 'processing-device-change' | 'success' | 'device-conflict' | 'error' | 'device-change-error' | 'removed';

type OfOneExam = { [Type in keyof ExamActions]: ExamActions[Type] extends { examId: string } ? Type : never };

const statusAfter: Record<OfOneExam[keyof ExamActions], ExamSyncStatus> = {
  START_EXAM_REQUESTED: 'pending',
  START_EXAM_SUCCESS: 'success',
  START_EXAM_FORBIDDEN: 'error',
  START_EXAM_FORBIDDEN_DUE_TO_DEVICE_CONFLICT: 'device-conflict',
  START_EXAM_FAILED: 'error',
  EXAM_SYNC_DATA_UPDATE_REQUESTED: 'pending',
  EXAM_SYNC_DATA_UPDATED: 'success',
  EXAM_IS_OPEN_ON_ANOTHER_DEVICE: 'device-conflict',
  EXAM_NOT_FOUND: 'removed',
  EXAM_SYNC_DATA_UPDATE_ERROR: 'error',
  EXAM_DEVICE_CHANGE_REQUESTED: 'processing-device-change',
  EXAM_DEVICE_CHANGE_SUCCESS: 'success',
  EXAM_DEVICE_CHANGE_FORBIDDEN: 'device-change-error',
  EXAM_DEVICE_CHANGE_FAILED: 'device-change-error',
};

export const examSyncStatus = (state: Record<string, ExamSyncStatus> = {}, action: AppAction) =>
  'examId' in action ? { ...state, [action.examId]: statusAfter[action.type] } : state;
