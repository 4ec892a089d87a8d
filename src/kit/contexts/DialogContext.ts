import { createContext } from 'react';

/** In ms. A press on something that appeared less than this ago is a second tap, meant for what lay there before. */
export const unseenMs = 400;

/** The dialog around a button. A second tap must not act in a dialog that has just opened or closed. */
interface Dialog {
  hasJustCome(): boolean;
  stands(): boolean;
}

export const DialogContext = createContext<Dialog>({ hasJustCome: () => false, stands: () => true });
