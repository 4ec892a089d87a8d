import { createResourceWrapper } from '@/data/resources/createResourceWrapper';
import { fetchResources } from '@/data/resources/fetchResources';
import type { ParamsOf, ResourceName } from '@/data/resources/state/resourceTable';
import { saveNow } from '@/store/persistence/saveNow';
import type { StartedApp } from './start/startApp';

/** `window.store`, for the page's console and the tests in `journeys`. */
export interface ShownStore {
  dispatch: StartedApp['store']['dispatch'];
  getState: StartedApp['store']['getState'];
  /** Fetches a resource into the state, as a screen would. */
  load<N extends ResourceName>(name: N, params: ParamsOf<N>): Promise<void>;
  /** Resolves once the device holds what is in the state now. */
  save(): Promise<void>;
}

export function showStore({ store }: StartedApp) {
  const { dispatch, getState } = store;
  const shown: ShownStore = {
    dispatch,
    getState,
    load: (name, params) =>
      fetchResources([createResourceWrapper(name, params, () => undefined)(getState())], dispatch, getState().user),
    save: () => dispatch(saveNow),
  };
  Object.assign(window, { store: shown });
}
