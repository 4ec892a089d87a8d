import { moved } from '@/platform/pretend/pretend';
import type { Stop } from './listeners';

/** The numbers that these keys have in the page's `keyup` events. */
export const codes: typeof import('./hardwareKeys').codes = { esc: 27, left: 37, up: 38, right: 39, down: 40 };

export const onReleased = (run: (code: number) => boolean): Stop => moved.key.add(run);
