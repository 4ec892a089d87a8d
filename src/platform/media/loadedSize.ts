import type { ImageLoadEvent } from 'react-native';

/** The size of a loaded picture. Only its proportions are sure: Android may have made it smaller. */
export const loadedSize = ({ nativeEvent }: ImageLoadEvent): { width: number; height: number } => nativeEvent.source;
