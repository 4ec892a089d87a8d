import { useState } from 'react';
import { Keyboard } from 'react-native';
import { isTransientNetworkError } from '@/common/utils';
import type { Route } from '@/kit/navigation';
import { useSending } from '@/kit/useSending';
import type { Deferred } from '@/store/deferredActions';
import { useAppDispatch, useGetState } from '@/store/hooks';
import { triggerNotification } from '@/store/notifications/notification';

/** Signs an invited person in with their password and code. Then `home` takes the place of all open screens. */
export function useOpenSession(home: Route) {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const [isLoading, send] = useSending();
  const [isRefused, setRefused] = useState(false);

  /** Sends `request`. It is null if the form is incomplete: the screen then shows the same as after a refusal. */
  const open = (request: ((isAwaited: () => boolean) => Deferred<Promise<boolean>>) | null) =>
    send(async (navigator) => {
      Keyboard.dismiss();
      // An answer that comes once this screen is covered opens no session: somebody else may hold the device.
      if (request && !(await dispatch(request(navigator.isOnTop)))) return;
      const { authentication, signup } = getState();
      const isOffline = signup.hasFailed && isTransientNetworkError(signup.error);
      if (isOffline) dispatch(triggerNotification('Problema de conexão com a internet.', 'error'));
      setRefused(!request || (signup.hasFailed && !isOffline));
      if (!request || signup.hasFailed) return;
      // Somebody who may use nothing but Provix has been led to it, and signed out of this app.
      navigator.reset(authentication.loggedIn ? home : { screen: 'Login' });
    });
  return { isLoading, isRefused, open };
}
