import type { ImageLoadEvent } from 'react-native';

/** What a picture that has come says of itself: its proportions hold, Android may have made it smaller. */
export const loadedSize = ({ nativeEvent }: ImageLoadEvent): { width: number; height: number } => nativeEvent.source;
