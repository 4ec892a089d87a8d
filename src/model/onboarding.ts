/**
 * Keeps the onboarding key and event name in one place.
 */
export const onboardingKeys = { duplicateActivity: 'duplicate-activity' } as const;

export const ONBOARDING_EVENTS = {
  dismiss: 'Onboarding Dismissed',
};
