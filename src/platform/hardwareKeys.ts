import { requireOptionalNativeModule } from 'expo';
import { createListeners, type Stop } from './listeners';

type Codes = { esc?: number; left?: number; up?: number; right?: number; down?: number };
type Native = { codes: Codes; addListener(event: 'onReleased', run: (event: { code: number }) => void): void };

/** Android only. */
const native = requireOptionalNativeModule<Native>('HardwareKeys');
const listeners = createListeners<[number], boolean>();
native?.addListener('onReleased', ({ code }) => listeners.offer(code));

export const codes: Codes = native?.codes ?? {};

/** The newest listener is called first. Once a listener gives `true`, no other is called. */
export const onReleased = (run: (code: number) => boolean): Stop => listeners.add(run);
