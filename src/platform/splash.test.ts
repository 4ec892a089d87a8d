import { Platform } from 'react-native';
import * as splash from './splash.ts';

const mockDevice = { isPictureShown: true, listens: true };

/** As Android has it since 12: the picture goes only if the package listens then. */
jest.mock('expo-splash-screen', () => ({
  preventAutoHideAsync: async () => true,
  setOptions() {
    mockDevice.listens = true;
  },
  hide() {
    if (mockDevice.listens) mockDevice.isPictureShown = false;
  },
}));

it('takes the picture away also from who left the app while it started', () => {
  jest.spyOn(Platform, 'Version', 'get').mockReturnValue(33);
  splash.keep();
  mockDevice.listens = false;
  splash.hide();
  expect(mockDevice.isPictureShown).toBe(false);
});
