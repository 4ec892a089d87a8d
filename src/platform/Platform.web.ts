import { device } from '@/platform/pretend/pretend';

type OS = typeof device.os;

export const Platform = {
  get OS() {
    return device.os;
  },
  get isPad() {
    return device.os === 'ios' && device.isPad;
  },
  isTV: false,
  select: <T>(by: { [system in OS]?: T }): T | undefined => by[device.os],
};
