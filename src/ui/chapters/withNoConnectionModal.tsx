import type { ComponentType } from 'react';
import { triggerNoConnectionAlert } from '@/actions/noConnection';
import { carryStatics } from '@/kit/gates/carryStatics';
import { useAppDispatch, useIsOnline } from '@/store/hooks';

export interface ConnectionGuard {
  isOnline: boolean;
  /** For an action that needs the network: shows the dialog and returns true, and the action stops there. */
  alertIfNotConnected(isOnline: boolean): boolean;
}

/** Gives a screen the guard. The shell draws the dialog. */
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
