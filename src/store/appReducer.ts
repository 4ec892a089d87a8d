import type { AppAction } from './actionTable';
import { type RootState, rootReducer } from './rootReducer';

interface ConnectionStatus {
  isOnline: boolean;
  /** Absent while the line has not been lost in this run. */
  changedAt?: string;
}

/** The slices, and beside them what the device says of its connection, which no clean-up resets. */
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
