process.env.EXPO_PUBLIC_USE_RN_FETCH = '1';

// As in the app, where the fonts are there before the first screen: an icon would draw itself again later.
jest.mock('expo-font', () => ({ ...jest.requireActual('expo-font'), isLoaded: () => true }));
