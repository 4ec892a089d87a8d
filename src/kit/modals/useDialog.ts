import { useLayoutEffect, useState } from 'react';
import { unseenMs } from '../contexts/DialogContext';

function createDialog() {
  let state: 'gone' | 'new' | 'seen' = 'gone';
  let timer: ReturnType<typeof setTimeout> | undefined;
  const leave = () => {
    clearTimeout(timer);
    state = 'gone';
  };
  return {
    come() {
      leave();
      state = 'new';
      timer = setTimeout(() => {
        state = 'seen';
      }, unseenMs);
    },
    leave,
    hasJustCome: () => state === 'new',
    stands: () => state !== 'gone',
  };
}

/** Tells the buttons in a dialog whether it has just come or has gone: a second tap must not press them then. */
export function useDialog(isOpen: boolean) {
  const [dialog] = useState(createDialog);
  useLayoutEffect(() => {
    if (!isOpen) return;
    dialog.come();
    return dialog.leave;
  }, [isOpen, dialog]);
  return dialog;
}
