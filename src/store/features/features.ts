import type { AppAction } from '../actionTable';
import { completeState } from '../completeState';
import type { Failed, Nothing } from '../payloads';

/** A switched-on feature of one membership, as the platform service sends it. */
export interface Feature {
  name: string;
  flags?: {
    /** The lowest version that shows the feature, on every platform or on one. */
    min_app_version?: string;
    min_app_version_rn?: string;
    min_app_version_web?: string;
    chapter_ids?: string[];
    subject_ids?: string[];
    date?: string;
    [field: string]: unknown;
  };
}

export interface FeatureActions {
  FEATURES_REQUESTED: Nothing;
  FEATURES_RECEIVED: { featuresByMembershipId: Record<string, Feature[]> };
  FEATURES_REQUEST_ERROR: Failed;
}

export interface Features {
  featuresByMembershipId: Record<string, Feature[]>;
  /** Whether a fetch of the features has ended, well or badly. */
  fetched: boolean;
  /** True from the start of a membership switch until a fetch of the features has ended. The home waits for that. */
  isMembershipChanging: boolean;
}

export function features(state: Partial<Features> | undefined, action: AppAction): Features {
  const current = completeState(state, {
    featuresByMembershipId: {},
    fetched: false,
    isMembershipChanging: false,
  });
  switch (action.type) {
    case 'FEATURES_RECEIVED':
      return {
        featuresByMembershipId: { ...current.featuresByMembershipId, ...action.featuresByMembershipId },
        fetched: true,
        isMembershipChanging: false,
      };
    case 'FEATURES_REQUEST_ERROR':
      return { ...current, fetched: true, isMembershipChanging: false };
    case 'SWITCH_MEMBERSHIP_REQUIRED':
      return { ...current, fetched: false, isMembershipChanging: true };
    case 'FEATURES_REQUESTED':
    case 'REQUESTED_INITIAL_DATA':
      return current.fetched ? { ...current, fetched: false } : current;
    default:
      return current;
  }
}
