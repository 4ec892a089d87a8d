import { useEffect, useEffectEvent } from 'react';
import { useAppDispatch, useIsOnline } from '@/store/hooks';
import { triggerNotification } from '@/store/notifications/notification';

/** For a screen that opens without a line. When the line drops later, the app tells it by itself. */
export function useOfflineNotice(message: string) {
  const dispatch = useAppDispatch();
  const isOnline = useIsOnline();
  const tell = useEffectEvent(() => {
    if (!isOnline) dispatch(triggerNotification(message, 'info'));
  });
  useEffect(() => tell(), []);
}
