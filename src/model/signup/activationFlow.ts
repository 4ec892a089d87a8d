/** The steps to a new account, in order. */
const getActivationScreensFlow = {
  GREATER_12: [
    'TermsOfServiceStep',
    'AuthenticationEmailAndUsernameStep',
    'AuthenticationStudentPasswordStep',
    'AuthenticationStudentNameStep',
    'AuthenticationStudentGroupStep',
  ],
  LOWER_12: [
    'TermsOfServiceStep',
    'AuthenticationGuardianStep',
    'AuthenticationEmailAndUsernameStep',
    'AuthenticationStudentPasswordStep',
    'AuthenticationStudentNameStep',
    'AuthenticationStudentGroupStep',
  ],
} as const;

/** Under 12, the account is made by a guardian. */
export type ActivationFlow = keyof typeof getActivationScreensFlow;
export type ActivationScreen = (typeof getActivationScreensFlow)[ActivationFlow][number];

/** Null after the last step. */
export function getNextScreen(flow: ActivationFlow, currentScreen: ActivationScreen): ActivationScreen | null {
  const steps: readonly ActivationScreen[] = getActivationScreensFlow[flow];
  return steps[steps.indexOf(currentScreen) + 1] ?? null;
}
