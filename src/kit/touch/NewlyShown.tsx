import type { ReactNode } from 'react';
import { DialogContext } from '../contexts/DialogContext';
import { useDialog } from '../modals/useDialog';

/**
 * For what takes the place of something else on a screen, with a key of its own: at first it takes no press, since that
 * would be the second tap of two on what stood there.
 */
export const NewlyShown = ({ children }: { children: ReactNode }) => (
  <DialogContext value={useDialog(true)}>{children}</DialogContext>
);
