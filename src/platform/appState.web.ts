import { device, moved } from '@/platform/pretend/pretend';
import type { State } from './appState';
import type { Stop } from './listeners';
import { repeatWhileShown } from './repeatWhileShown';

export const current = (): State => device.appState;

export const onChange = (run: (now: State) => void): Stop => moved.state.add(run);

export const onMemoryWarning = (run: () => void): Stop =>
  moved.memoryWarning.add(() => {
    if (device.os === 'ios') run();
  });

export const repeat = (ms: number, run: () => void): Stop => repeatWhileShown({ current, onChange }, ms, run);
