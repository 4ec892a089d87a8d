import { act } from '@testing-library/react-native';

/** Lets time pass in small steps: on a busy machine one long wait may end before earlier timers had their turn. */
export const pass = (ms: number) =>
  act(async () => {
    for (let left = ms; left > 0; left -= 5) await new Promise((resolve) => setTimeout(resolve, Math.min(left, 5)));
  });
