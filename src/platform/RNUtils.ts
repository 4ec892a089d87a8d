import { requireOptionalNativeModule } from 'expo';
import { isDevice } from 'expo-device';

interface Native {
  isChromebook: boolean;
  getMonotonicClockTime(): Promise<number>;
  /** Android only. */
  syncFile?(path: string): Promise<void>;
}

const native = requireOptionalNativeModule<Native>('RNUtils');
if (!native) throw new Error('@vantel/rn-utils was not linked correctly');

export const RNUtils = {
  isChromebook: native.isChromebook,
  isEmulator: !isDevice,
  /** In ms: goes on while the device sleeps, and ignores changes of the date. */
  getMonotonicClockTime: () => native.getMonotonicClockTime(),
  /** On Android, the file is safe once this has resolved, even if the battery dies. */
  syncFile: async (path: string): Promise<void> => native.syncFile?.(path),
};
