import { useWindowDimensions } from 'react-native';

/** Whether somebody reads with letters so large that what stands side by side needs lines of its own. */
export const useHasLargeLetters = () => useWindowDimensions().fontScale > 1.3;
