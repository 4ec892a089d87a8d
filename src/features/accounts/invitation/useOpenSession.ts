import { useState } from 'react';
import { Keyboard } from 'react-native';
import { isTransientNetworkError } from '@/common/utils';
import type { Route } from '@/kit/navigation';
import { useSending } from '@/kit/useSending';
import type { Deferred } from '@/store/deferredActions';
import { useAppDispatch, useGetState } from '@/store/hooks';
import { triggerNotification } from '@/store/notifications/notification';

/** Sends a password with the invitation's code. Once the session is open, the home stands alone. */
export function useOpenSession(home: Route) {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const [isLoading, send] = useSending();
  const [isRefused, setRefused] = useState(false);

  /** Null for a request that lacks something: it counts as refused. */
  const open = (request: ((isAwaited: () => boolean) => Deferred<Promise<boolean>>) | null) =>
    send(async (navigator) => {
      Keyboard.dismiss();
      // Once this screen is covered, somebody else may hold the device.
      if (request && !(await dispatch(request(navigator.isOnTop)))) return;
      const { authentication, signup } = getState();
      const isOffline = signup.hasFailed && isTransientNetworkError(signup.error);
      if (isOffline) dispatch(triggerNotification('Problema de conexão com a internet.', 'error'));
      setRefused(!request || (signup.hasFailed && !isOffline));
      if (!request || signup.hasFailed) return;
      // Who may use the test-prep product alone was led there and signed out.
      navigator.reset(authentication.loggedIn ? home : { screen: 'Login' });
    });
  return { isLoading, isRefused, open };
}
