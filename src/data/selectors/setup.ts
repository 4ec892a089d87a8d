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

/** Whether everything that the home needs is there: the collections, a membership and its feature flags. */
export const getSetupVariables = createSelector(
  [
    (state: AppState) => state.collections.fetched,
    (state: AppState) => state.collections.error,
    (state: AppState) => isEmptyObject(state.collections.objects),
    (state: AppState) => state.loadingCollectionsProgress,
    // The feature flags of the last run will do until new ones come. If the school does not answer, waiting for new
    // ones would cost five seconds at each start.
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
    // After an error no collections come by themselves: a device without any must not wait, but show the failure.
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
