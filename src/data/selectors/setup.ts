import { isEmptyObject } from 'es-toolkit';
import { createSelector } from 'reselect';
import type { AppState } from '@/store/appReducer';
import { getRoleSyllabusIntervalsResource } from './syllabusIntervals';

interface SetupVariables {
  settingUpApp: boolean;
  /** From 0 to 1; null once the app is set up. */
  settingUpProgress: number | null;
  setupFailed: boolean;
}

/** Whether the home has what it stands on: the collections, a membership and its features. */
export const getSetupVariables = createSelector(
  [
    (state: AppState) => state.collections.fetched,
    (state: AppState) => state.collections.error,
    (state: AppState) => isEmptyObject(state.collections.objects),
    (state: AppState) => state.loadingCollectionsProgress,
    // Those of the last run hold until others come: with a silent school that takes five seconds of each start.
    ({ features, user }: AppState) =>
      features.fetched || (!features.isMembershipChanging && user.membershipId in features.featuresByMembershipId),
    (state: AppState) => state.user.memberships.length > 0,
    (state: AppState) => state.haveMembershipsFailed,
    (state: AppState) => getRoleSyllabusIntervalsResource(state).status === 'success',
  ],
  (
    fetched,
    error,
    isEmpty,
    collectionsProgress,
    hasFeatures,
    hasMembership,
    haveMembershipsFailed,
    hasIntervals,
  ): SetupVariables => {
    // After an error nothing more arrives by itself: the failure must be seen, also when no collection is held.
    const isWaitingForCollections = !fetched && isEmpty && !error;
    const isWaitingForMembership = !hasMembership && !haveMembershipsFailed;
    const settingUpApp = isWaitingForCollections || isWaitingForMembership || !hasFeatures;
    return {
      settingUpApp,
      settingUpProgress: settingUpApp
        ? 0.75 * collectionsProgress + 0.15 * Number(hasIntervals) + 0.1 * Number(hasFeatures)
        : null,
      setupFailed: !settingUpApp && ((!fetched && error) || !hasMembership),
    };
  },
);
