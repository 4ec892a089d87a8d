import { moved } from '@/platform/pretend/pretend';
import type { Stop } from './listeners';

/** As the page's `keyup` numbers them. */
export const codes: typeof import('./hardwareKeys').codes = { esc: 27, left: 37, up: 38, right: 39, down: 40 };

export const onReleased = (run: (code: number) => boolean): Stop => moved.key.add(run);
