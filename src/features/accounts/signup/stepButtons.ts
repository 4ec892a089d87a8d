import type { ScreenNavigator } from '@/kit/navigation';
import type { useAuthenticationFlow } from './useAuthenticationFlow';

type NextScreen = ReturnType<typeof useAuthenticationFlow>['nextScreen'];

/** "Voltar" and "Continuar", for a step that keeps its answers in the store. */
export const stepButtons = (navigator: ScreenNavigator, nextScreen: NextScreen, isComplete: boolean) =>
  [
    { label: 'Voltar', onPress: () => navigator.pop() },
    {
      label: 'Continuar',
      type: 'FILLED',
      disabled: !isComplete,
      onPress: () => nextScreen && navigator.push({ screen: nextScreen }),
    },
  ] as const;
