import type { AppAction } from './actionTable';
import { type RootState, rootReducer } from './rootReducer';

interface ConnectionStatus {
  isOnline: boolean;
  /** ISO time. Absent while the connection has not been lost since the app started. */
  changedAt?: string;
}

/** All slices, and whether the device is online. A sign-out empties most slices, but not `connectionStatus`. */
export type AppState = RootState & { connectionStatus: ConnectionStatus };

const connectionStatus = (state: ConnectionStatus = { isOnline: true }, action: AppAction) =>
  action.type === 'CONNECTION_STATUS_CHANGED' && action.isOnline !== state.isOnline
    ? { isOnline: action.isOnline, changedAt: new Date().toISOString() }
    : state;

export function appReducer(state: AppState | undefined, action: AppAction): AppState {
  const slices = rootReducer(state, action);
  const connection = connectionStatus(state?.connectionStatus, action);
  return slices === state && connection === state.connectionStatus
    ? state
    : { ...slices, connectionStatus: connection };
}
