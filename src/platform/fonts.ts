import { loadAsync } from 'expo-font';

/** Gives font files the names that styles use. A text that is drawn earlier keeps the system's font. */
export const load = (files: Record<string, number>): Promise<void> => loadAsync(files);
