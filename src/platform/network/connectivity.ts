import { addNetworkStateListener, getNetworkStateAsync, type NetworkState, NetworkStateType } from 'expo-network';
import { repeat } from '@/platform/appState';
import { follow } from '@/platform/follow';
import { createListeners, type Stop } from '@/platform/listeners';

/** Cable and VPN are "other". */
export type NetworkKind = 'wifi' | 'cellular' | 'other' | 'none';

const lookAgainMs = 3000;

const changes = createListeners<[boolean]>();
let isListening = false;
/** As told last. */
let isOnline = false;

function tell(state: NetworkState) {
  isOnline = kindOf(state) !== 'none';
  changes.tell(isOnline);
}

export const kind = async (): Promise<NetworkKind> => kindOf(await getNetworkStateAsync());

export function watchOnline(run: (online: boolean) => void): Stop {
  if (!isListening) {
    isListening = true;
    // For the whole run: on iOS the package cannot listen again once its last listener has gone.
    addNetworkStateListener(tell);
    // Android takes the line from an app that sleeps, and doesn't tell when the app has it back.
    repeat(lookAgainMs, async () => {
      if (!isOnline) tell(await getNetworkStateAsync());
    });
  }
  return follow(async () => (await kind()) !== 'none', changes.add, run);
}

function kindOf({ type, isConnected }: NetworkState): NetworkKind {
  if (!isConnected) return 'none';
  if (type === NetworkStateType.WIFI) return 'wifi';
  return type === NetworkStateType.CELLULAR ? 'cellular' : 'other';
}
