import { useState } from 'react';
import { useGetState } from '@/store/hooks';

/** The sign-up as it was when the screen opened: what is typed on later screens must not redraw this one. */
export function useSignupAtOpening() {
  const getState = useGetState();
  return useState(() => getState().signup)[0];
}
