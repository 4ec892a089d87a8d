import { getProductName } from '@/model/productAccess';
import { type ActivationScreen, getNextScreen } from '@/model/signup/activationFlow';
import { useAppSelector } from '@/store/hooks';
import { useSignupAtOpening } from '../useSignupAtOpening';

/** Where a step on the way to a new account leads, by the student's age. */
export function useAuthenticationFlow(currentScreen: ActivationScreen) {
  const isGreaterThan12 = useAppSelector((state) => state.signup.greaterThan12);
  const { accessibleProductIds } = useSignupAtOpening();
  return {
    nextScreen: getNextScreen(isGreaterThan12 ? 'GREATER_12' : 'LOWER_12', currentScreen),
    isGreaterThan12,
    /** The product that the invitation code opens. */
    productName: getProductName(accessibleProductIds),
  };
}
