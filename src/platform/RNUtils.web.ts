import { device } from '@/platform/pretend/pretend';

export const RNUtils = {
  get isChromebook() {
    return device.isChromebook;
  },
  isEmulator: false,
  getMonotonicClockTime: async () => performance.now(),
  syncFile: async (_path: string): Promise<void> => undefined,
};
