import { BackHandler } from 'react-native';
import { guarded, type Stop } from './listeners';

/** Newest listener first; `true` ends the round. */
export function onPressed(run: () => boolean): Stop {
  const subscription = BackHandler.addEventListener('hardwareBackPress', guarded(run));
  return () => subscription.remove();
}
