import { AppState } from 'react-native';
import { guarded, type Stop } from './listeners';
import { Platform } from './Platform';
import { repeatWhileShown } from './repeatWhileShown';

export type State = 'active' | 'inactive' | 'background';

const known = (state?: string | null): State => (state === 'active' || state === 'background' ? state : 'inactive');

export const current = (): State => known(AppState.currentState);

export function onChange(run: (now: State) => void): Stop {
  const tell = guarded(run);
  const subscription = AppState.addEventListener('change', (state) => tell(known(state)));
  return () => subscription.remove();
}

/** Only iOS warns. */
export function onMemoryWarning(run: () => void): Stop {
  if (Platform.OS !== 'ios') return () => undefined;
  const subscription = AppState.addEventListener('memoryWarning', guarded(run));
  return () => subscription.remove();
}

export const repeat = (ms: number, run: () => void): Stop => repeatWhileShown({ current, onChange }, ms, run);
