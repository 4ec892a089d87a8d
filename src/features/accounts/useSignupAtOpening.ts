import { useState } from 'react';
import { useGetState } from '@/store/hooks';

/** What the sign-up knows when a screen opens. What is typed on later steps must not redraw the ones below them. */
export function useSignupAtOpening() {
  const getState = useGetState();
  return useState(() => getState().signup)[0];
}
