import { useEffect, useEffectEvent } from 'react';
import { useAppDispatch, useIsOnline } from '@/store/hooks';
import { triggerNotification } from '@/store/notifications/notification';

/** Shows a notice as a screen opens offline. When the connection drops later, the app shows one by itself. */
export function useOfflineNotice(message: string) {
  const dispatch = useAppDispatch();
  const isOnline = useIsOnline();
  const tell = useEffectEvent(() => {
    if (!isOnline) dispatch(triggerNotification(message, 'info'));
  });
  useEffect(() => tell(), []);
}
