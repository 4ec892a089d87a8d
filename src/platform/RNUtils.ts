import { requireOptionalNativeModule } from 'expo';
import { isDevice } from 'expo-device';

const native = requireOptionalNativeModule<{ isChromebook: boolean; getMonotonicClockTime(): Promise<number> }>(
  'RNUtils',
);
if (!native) throw new Error('@vantel/rn-utils was not linked correctly');

export const RNUtils = {
  isChromebook: native.isChromebook,
  isEmulator: !isDevice,
  /** In ms: goes on while the device sleeps, and ignores changes of the date. */
  getMonotonicClockTime: () => native.getMonotonicClockTime(),
};
