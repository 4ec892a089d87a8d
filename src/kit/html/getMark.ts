import { memoize } from 'es-toolkit';
import { StyleSheet } from 'react-native';

/** What lies behind marked words. Registered once for each colour: a page may hold hundreds of them. */
export const getMark = memoize((backgroundColor: string) => StyleSheet.create({ mark: { backgroundColor } }).mark);
