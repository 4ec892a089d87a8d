import type { Orientations } from './orientation';
import { device } from './pretend';

export function allow(which: Orientations): void {
  device.orientation = which;
}
