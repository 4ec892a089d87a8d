import type { ActivationScreen } from '@/model/models/ActivationScreen';
import { hasProductAccessToProvixOnly } from '@/model/productAccess';
import { getNextScreen, inferActivationFlow } from '@/model/signup/activationFlow';
import { useAppSelector } from '@/store/hooks';
import { useSignupAtOpening } from '../useSignupAtOpening';

/** Where a step leads, by the answers given so far. */
export function useAuthenticationFlow(currentScreen: ActivationScreen) {
  const returning = useAppSelector((state) => state.signup.returning);
  const greaterThan12 = useAppSelector((state) => state.signup.greaterThan12);
  const loggedIn = useAppSelector((state) => state.authentication.loggedIn);
  const { accessibleProductIds } = useSignupAtOpening();
  const nextScreen = getNextScreen(inferActivationFlow({ returning, greaterThan12, loggedIn }), currentScreen);
  return {
    /** The step that leads to the overview gives it an account, and opens it by itself. */
    nextScreen: nextScreen === 'InviteOverview' ? null : nextScreen,
    isGreaterThan12: greaterThan12,
    /** The product that the code opens. */
    productName: hasProductAccessToProvixOnly(accessibleProductIds) ? 'Provix' : 'Orvana',
  };
}
