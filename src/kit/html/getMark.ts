import { memoize } from 'es-toolkit';
import { StyleSheet } from 'react-native';

/** The style of highlighted words. Registered once for each colour: a page may hold hundreds of them. */
export const getMark = memoize((backgroundColor: string) => StyleSheet.create({ mark: { backgroundColor } }).mark);
