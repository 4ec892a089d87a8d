import { BackHandler } from 'react-native';
import { guarded, type Stop } from './listeners';

/** The newest listener is called first. Once a listener gives `true`, no other is called. */
export function onPressed(run: () => boolean): Stop {
  const subscription = BackHandler.addEventListener('hardwareBackPress', guarded(run));
  return () => subscription.remove();
}
