import type { ScreenNavigator } from '@/kit/navigation';
import type { ActivationScreen } from '@/model/models/ActivationScreen';

/** The way back and the way on, for a step that keeps its answers in the store. */
export const stepButtons = (navigator: ScreenNavigator, nextScreen: ActivationScreen | null, isComplete: boolean) =>
  [
    { label: 'Voltar', onPress: () => navigator.pop() },
    {
      label: 'Continuar',
      type: 'FILLED',
      disabled: !isComplete,
      onPress: () => nextScreen && navigator.push({ screen: nextScreen }),
    },
  ] as const;
