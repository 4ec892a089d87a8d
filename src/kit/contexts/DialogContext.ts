import { createContext } from 'react';

/** Nobody has seen yet what came less than so many ms ago: a press there is the second tap of two on what it covers. */
export const unseenMs = 400;

/** What the buttons in a dialog ask it: nothing acts in one that has just come, or that leaves. */
interface Dialog {
  hasJustCome(): boolean;
  stands(): boolean;
}

export const DialogContext = createContext<Dialog>({ hasJustCome: () => false, stands: () => true });
