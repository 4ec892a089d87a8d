import { useDispatch, useSelector, useStore } from 'react-redux';
import type { AppState } from './appReducer';
import type { Dispatch, GetState } from './deferredActions';
import { isFeatureEnabled } from './features/isFeatureEnabled';

export const useAppDispatch = useDispatch.withTypes<Dispatch & ((action: never) => never)>();
export const useAppSelector = useSelector.withTypes<AppState>();
/** For reading what an awaited action has left in the store. */
export const useGetState = (): GetState => useStore<AppState>().getState;

export const useIsOnline = () => useAppSelector(({ connectionStatus }) => connectionStatus.isOnline);
export const useIsStudent = () => useAppSelector(({ user }) => user.isStudent());
export const useFeature = (name: string) => useAppSelector((state) => isFeatureEnabled(state, name));
