import { changeEntry, filterEntries } from '@/common/changes';
import { isRefusedForGood } from '@/common/RequestError';
import { nameOf } from '@/platform/files/paths';
import type { AppAction } from '../actionTable';

type OfPhoto = { localURI: string };

export interface PhotoActions {
  PHOTO_SUBMISSION_REQUESTED: OfPhoto;
  /** A fraction from 0 to 1. */
  PHOTO_SUBMISSION_PROGRESS: OfPhoto & { progress: number };
  PHOTO_SUBMISSION_SUCCEEDED: OfPhoto & { remoteURI: string };
  PHOTO_SUBMISSION_FAILED: OfPhoto & { error: unknown };
  /** Their files have left the device, since no answer names them any more. */
  PHOTOS_REMOVED: { names: string[] };
  PHOTO_ROTATION_CHANGE: { photoURI: string; degrees: number };
}

export interface PhotoUploadStatus {
  inProgress: boolean;
  /** The error of the last attempt, as it was thrown: it tells whether the connection was the problem. */
  error: unknown;
  /** The school has refused the photo, or its file is gone. Stays false after a lost connection or a server error. */
  failed: boolean;
  success: boolean;
  /** While the upload runs: the fraction that was sent, from 0 to 1. */
  progress?: number;
  /** Once the service has the photo. */
  remoteURI?: string;
}

/** The uploads of photos in answers, keyed by the photo's address on the device. */
export type PhotoUploads = Record<string, Partial<PhotoUploadStatus>>;

export function photoUploads(state: PhotoUploads = {}, action: AppAction): PhotoUploads {
  const put = (localURI: string, status: PhotoUploadStatus) => ({ ...state, [localURI]: status });
  switch (action.type) {
    case 'PHOTO_SUBMISSION_REQUESTED':
      return put(action.localURI, { inProgress: true, error: null, failed: false, success: false, progress: 0 });
    case 'PHOTO_SUBMISSION_PROGRESS':
      return changeEntry(state, action.localURI, (status) =>
        status?.progress === action.progress ? status : { ...status, progress: action.progress },
      );
    case 'PHOTO_SUBMISSION_SUCCEEDED': {
      const { localURI, remoteURI } = action;
      return put(localURI, { inProgress: false, error: null, failed: false, success: true, remoteURI });
    }
    case 'PHOTO_SUBMISSION_FAILED':
      return put(action.localURI, {
        inProgress: false,
        error: action.error,
        failed: isRefusedForGood(action.error),
        success: false,
      });
    case 'PHOTOS_REMOVED':
      return filterEntries(state, (_, localURI) => !action.names.includes(nameOf(localURI)));
    default:
      return state;
  }
}

export const changePhotoRotation = (photoURI: string, degrees: number) =>
  ({ type: 'PHOTO_ROTATION_CHANGE', photoURI, degrees }) as const;

/** Keyed by the photo's address: the turn that the user gave it, in degrees. A multiple of 90 from -270 to 270. */
export const photosRotationByURI = (state: Record<string, number> = {}, action: AppAction) =>
  action.type === 'PHOTO_ROTATION_CHANGE' ? changeEntry(state, action.photoURI, () => action.degrees) : state;

export const photoSlices = { photosRotationByURI, photoUploads };
