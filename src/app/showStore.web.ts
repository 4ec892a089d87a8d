import { createResourceWrapper } from '@/data/resources/createResourceWrapper';
import { fetchResources } from '@/data/resources/fetchResources';
import type { ParamsOf, ResourceName } from '@/data/resources/state/resourceTable';
import { saveNow } from '@/store/persistence/saveNow';
import type { StartedApp } from './start/startApp';

/** For the page's console and for journeys, beside `device`. */
export interface ShownStore {
  dispatch: StartedApp['store']['dispatch'];
  getState: StartedApp['store']['getState'];
  /** Asks for what a screen would ask for; it lands in the state. */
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
