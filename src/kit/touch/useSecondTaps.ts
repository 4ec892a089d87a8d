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
 * For what takes a row away: the next row moves up under the finger, and the second tap of two is not meant for it. To
 * be asked at each press.
 */
export const useSecondTaps = () => useState(createJudge)[0];
