import { act } from '@testing-library/react-native';
import { unseenMs } from '../contexts/DialogContext';

const pass = (ms: number) => act(() => new Promise<void>((resolve) => setTimeout(resolve, ms)));

/** What has just come on screen takes no press: people look at it first. A press that opens it counts in the next frame. */
export async function seeDialog() {
  await pass(50);
  await pass(unseenMs);
}
