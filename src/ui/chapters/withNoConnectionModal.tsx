import type { ComponentType } from 'react';
import { triggerNoConnectionAlert } from '@/actions/noConnection';
import { carryStatics } from '@/kit/gates/carryStatics';
import { useAppDispatch, useIsOnline } from '@/store/hooks';

export interface ConnectionGuard {
  isOnline: boolean;
  /** Shows a dialog and returns true if the device is offline: an action that needs the network then stops. */
  alertIfNotConnected(isOnline: boolean): boolean;
}

/** Gives a screen the props of `ConnectionGuard`. The dialog itself is drawn by the shell of the app. */
export function withNoConnectionModal<Props extends object>(Component: ComponentType<Props & ConnectionGuard>) {
  function WithNoConnectionModal(props: Props) {
    const isOnline = useIsOnline();
    const dispatch = useAppDispatch();
    const alertIfNotConnected = (isConnected: boolean) => {
      if (!isConnected) dispatch(triggerNoConnectionAlert());
      return !isConnected;
    };
    return <Component {...props} isOnline={isOnline} alertIfNotConnected={alertIfNotConnected} />;
  }
  return carryStatics(WithNoConnectionModal, Component, 'WithNoConnectionModal');
}
