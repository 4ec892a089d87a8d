import { device } from '@/platform/pretend/pretend';
import type { Orientations } from './orientation';

export const getAllowed = (): Orientations => device.orientation;

export function allow(which: Orientations): void {
  device.orientation = which;
}
