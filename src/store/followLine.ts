import type { AppStore } from './configureStore';

/** Calls `run` whenever the device loses its network, and when it has one again. */
export function followLine(
  { getState, subscribe }: Pick<AppStore, 'getState' | 'subscribe'>,
  run: (isOnline: boolean) => void,
) {
  let wasOnline = getState().connectionStatus.isOnline;
  return subscribe(() => {
    const { isOnline } = getState().connectionStatus;
    if (isOnline === wasOnline) return;
    wasOnline = isOnline;
    run(isOnline);
  });
}
