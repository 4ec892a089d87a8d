import type { Stop } from './listeners';
import { moved } from './pretend';

export const onPressed = (run: () => boolean): Stop => moved.back.add(run);
