import type { User } from '@/model/models/User';
import { RNUtils } from '@/platform/RNUtils';
import { identify, identifySecond } from '@/platform/services/crashReports';
import { log } from './log';

/** Crash reports name this person until this is called for another: a fault may still occur during the logout. */
export function identifyInSentry(user: User) {
  const { membershipId, email, organizationId, organizationName, roles, tagIds, organizationCategory } = user;
  const extra = { organizationId, organizationName, roles, tagIds, organizationCategory };
  identify({ id: membershipId, email: email ?? '', extra }, { organizationName, roles: [...roles].sort().join('+') });
}

const isCrashlyticsEnabled = !RNUtils.isEmulator;
log('Crashlytics is enabled?', isCrashlyticsEnabled);

export function setupCrashlytics(user: User) {
  if (isCrashlyticsEnabled) identifySecond(user.membershipId);
}
