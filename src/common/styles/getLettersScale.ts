import { Dimensions } from 'react-native';

/** How much larger than normal the letters come out: by the reader's choice, and by the system's. */
export const getLettersScale = (readersScale: number) => readersScale * Dimensions.get('window').fontScale;
