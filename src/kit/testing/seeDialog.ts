import { act } from '@testing-library/react-native';
import { unseenMs } from '../contexts/DialogContext';

const pass = (ms: number) => act(() => new Promise<void>((resolve) => setTimeout(resolve, ms)));

/** Waits until a dialog takes presses: it opens a frame late, and ignores presses until people can have seen it. */
export async function seeDialog() {
  await pass(50);
  await pass(unseenMs);
}
