export const ActivationScreen = {
  InviteOverviewStep: 'InviteOverview',
  AuthenticationGuardianStep: 'AuthenticationGuardianStep',
  TermsOfServiceStep: 'TermsOfServiceStep',
  AuthenticationStudentGroupStep: 'AuthenticationStudentGroupStep',
  AuthenticationReturningEmailStep: 'AuthenticationReturningEmailStep',
  AuthenticationEmailAndUsernameStep: 'AuthenticationEmailAndUsernameStep',
  AuthenticationStudentPasswordStep: 'AuthenticationStudentPasswordStep',
  AuthenticationStudentNameStep: 'AuthenticationStudentNameStep',
  AuthenticationSummaryStep: 'AuthenticationSummaryStep',
  AuthenticationEndingStep: 'AuthenticationEndingStep',
  FirstAuthenticationWelcomeStep: 'FirstAuthenticationWelcomeStep',
} as const;

export type ActivationScreen = (typeof ActivationScreen)[keyof typeof ActivationScreen];
