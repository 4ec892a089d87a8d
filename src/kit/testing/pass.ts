import { act } from '@testing-library/react-native';

/** So much time, in small steps: on a busy machine one long wait ends before what came first had its turn. */
export const pass = (ms: number) =>
  act(async () => {
    for (let left = ms; left > 0; left -= 5) await new Promise((resolve) => setTimeout(resolve, Math.min(left, 5)));
  });
