import { ActivationFlow } from '../models/ActivationFlow';
import { ActivationScreen as Step } from '../models/ActivationScreen';

/** The steps of each flow, in order. No step knows its neighbours. */
export const getActivationScreensFlow: Record<ActivationFlow, readonly Step[]> = {
  GREATER_12: [
    Step.TermsOfServiceStep,
    Step.AuthenticationEmailAndUsernameStep,
    Step.AuthenticationStudentPasswordStep,
    Step.AuthenticationStudentNameStep,
    Step.AuthenticationStudentGroupStep,
    Step.AuthenticationEndingStep,
  ],
  LOWER_12: [
    Step.TermsOfServiceStep,
    Step.AuthenticationGuardianStep,
    Step.AuthenticationEmailAndUsernameStep,
    Step.AuthenticationStudentPasswordStep,
    Step.AuthenticationStudentNameStep,
    Step.AuthenticationStudentGroupStep,
    Step.AuthenticationSummaryStep,
    Step.AuthenticationEndingStep,
  ],
  RETURNING: [
    Step.AuthenticationReturningEmailStep,
    Step.InviteOverviewStep,
    Step.TermsOfServiceStep,
    Step.AuthenticationStudentGroupStep,
    Step.AuthenticationEndingStep,
  ],
  LOGGED: [Step.TermsOfServiceStep, Step.AuthenticationStudentGroupStep, Step.AuthenticationEndingStep],
};

interface Answers {
  /** The person has an account from earlier. */
  returning: boolean;
  greaterThan12: boolean;
  loggedIn: boolean;
}

export function inferActivationFlow({ returning, greaterThan12, loggedIn }: Answers): ActivationFlow {
  if (returning) return ActivationFlow.RETURNING;
  if (greaterThan12) return ActivationFlow.GREATER_12;
  return loggedIn ? ActivationFlow.LOGGED : ActivationFlow.LOWER_12;
}

/** A screen outside the flow leads to its first step; after the last one there is none. */
export function getNextScreen(flow: ActivationFlow, currentScreen: Step): Step | null {
  const steps = getActivationScreensFlow[flow];
  return steps[steps.indexOf(currentScreen) + 1] ?? null;
}
