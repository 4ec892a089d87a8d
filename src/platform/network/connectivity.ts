import { addNetworkStateListener, getNetworkStateAsync, type NetworkState, NetworkStateType } from 'expo-network';
import { follow } from '@/platform/follow';
import { createListeners, type Stop } from '@/platform/listeners';

/** Cable and VPN are "other". */
export type NetworkKind = 'wifi' | 'cellular' | 'other' | 'none';

const changes = createListeners<[boolean]>();
let isListening = false;

export const kind = async (): Promise<NetworkKind> => kindOf(await getNetworkStateAsync());

export function watchOnline(run: (online: boolean) => void): Stop {
  if (!isListening) {
    isListening = true;
    // For the whole run: on iOS the package cannot listen again once its last listener has gone.
    addNetworkStateListener((state) => changes.tell(kindOf(state) !== 'none'));
  }
  return follow(async () => (await kind()) !== 'none', changes.add, run);
}

function kindOf({ type, isConnected }: NetworkState): NetworkKind {
  if (!isConnected) return 'none';
  if (type === NetworkStateType.WIFI) return 'wifi';
  return type === NetworkStateType.CELLULAR ? 'cellular' : 'other';
}
