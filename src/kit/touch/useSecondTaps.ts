import { useState } from 'react';
import { unseenMs } from '../contexts/DialogContext';

function createJudge() {
  let last = Number.NEGATIVE_INFINITY;
  return () => {
    const now = performance.now();
    if (now - last < unseenMs) return true;
    last = now;
    return false;
  };
}

/**
 * For buttons that take a row away: the next row moves up under the finger, and the second tap of two is not meant for
 * it. Gives a function to ask at each press: whether it is such a second tap.
 */
export const useSecondTaps = () => useState(createJudge)[0];
