import { addNetworkStateListener, getNetworkStateAsync, type NetworkState, NetworkStateType } from 'expo-network';
import { onChange, repeat } from '@/platform/appState';
import { follow } from '@/platform/follow';
import { createListeners, type Stop } from '@/platform/listeners';

/** Cable and VPN are "other". */
export type NetworkKind = 'wifi' | 'cellular' | 'other' | 'none';

const lookAgainMs = 3000;

const changes = createListeners<[NetworkKind]>();
let isListening = false;
let toldLast: NetworkKind = 'none';

function tell(state: NetworkState) {
  toldLast = kindOf(state);
  changes.tell(toldLast);
}

export const kind = async (): Promise<NetworkKind> => kindOf(await getNetworkStateAsync());

/** Tells the present kind first, then each change. */
export function watchKind(run: (kind: NetworkKind) => void): Stop {
  if (!isListening) {
    isListening = true;
    const look = async () => tell(await getNetworkStateAsync());
    // This listener is never removed: on iOS the package cannot listen again once its last listener has gone.
    addNetworkStateListener(tell);
    // Android tells a sleeping app nothing: neither that it is online again, nor that it woke in another network.
    onChange((state) => state === 'active' && look());
    repeat(lookAgainMs, () => toldLast === 'none' && look());
  }
  return follow(kind, changes.add, run);
}

function kindOf({ type, isConnected }: NetworkState): NetworkKind {
  if (!isConnected) return 'none';
  if (type === NetworkStateType.WIFI) return 'wifi';
  return type === NetworkStateType.CELLULAR ? 'cellular' : 'other';
}
