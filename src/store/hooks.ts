import { useDispatch, useSelector, useStore } from 'react-redux';
import type { AppState } from './appReducer';
import type { Dispatch, GetState } from './deferredActions';

export const useAppDispatch = useDispatch.withTypes<Dispatch & ((action: never) => never)>();
export const useAppSelector = useSelector.withTypes<AppState>();
/** For reading what an awaited action has left in the store. */
export const useGetState = (): GetState => useStore<AppState>().getState;
