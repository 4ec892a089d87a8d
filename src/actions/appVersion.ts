import { platformUrl } from '@/common/addresses';
import { fields, text } from '@/model/adapters/readers';
import { repeat } from '@/platform/appState';
import { type Deferred, forTheWholeRun } from '@/store/deferredActions';
import { ask } from './ask';

const everyTenMinutes = 600_000;

let stopPolling = () => {};

/** Asks every ten minutes for the lowest version of the app that may still be used. A new call asks at once. */
export const syncAppVersion: Deferred<void> = forTheWholeRun((dispatch) => {
  const check = async () => {
    try {
      const reply = await ask({}, `${platformUrl}/app-version`);
      const appVersion = { mandatoryVersion: fields(reply)('mandatory_version', text) };
      dispatch({ type: 'APP_VERSION_RECEIVED', appVersion });
    } catch (error) {
      dispatch({ type: 'APP_VERSION_RECEIVE_ERROR', error });
    }
  };
  stopPolling();
  stopPolling = repeat(everyTenMinutes, check);
  // The first check doesn't wait for ten minutes, only until the calling code has ended.
  setTimeout(check);
});
