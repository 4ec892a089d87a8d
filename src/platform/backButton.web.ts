import { moved } from '@/platform/pretend/pretend';
import type { Stop } from './listeners';

export const onPressed = (run: () => boolean): Stop => moved.back.add(run);
