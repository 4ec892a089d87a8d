import { memo, useEffect, useState } from 'react';
import { Image, type ImageStyle, type StyleProp, View } from 'react-native';
import { logError } from '@/common/reports/log';
import { track } from '@/common/reports/track';
import { styleSheet } from '@/common/styles/styleSheet';
import { getThumbUri } from '@/offline/getThumbUri';
import { useAttempts } from '../useAttempts';

interface ThumbImageProps {
  uri?: string | null;
  /** In points. */
  height: number;
  width: number;
  style?: StyleProp<ImageStyle>;
}

/** Draws a picture as a thumbnail of the given size. Its box stays empty until the thumbnail has been made. */
export const ThumbImage = memo(function ThumbImage({ uri, height, width, style }: ThumbImageProps) {
  /** Thumbnails by the address of their picture: if `uri` changes back to an earlier picture, that shows at once. */
  const [thumbs, setThumbs] = useState<Record<string, string>>({});
  const [attempt, fail] = useAttempts();
  useEffect(() => {
    if (!uri) return;
    let isShown = true;
    getThumbUri(uri, height, width).then(
      (thumb) => isShown && setThumbs((known) => ({ ...known, [uri]: thumb })),
      (error: Error) => {
        if (error.message !== 'Source image not found') return logError(error);
        const event = 'Tried to generate thumbnail for a nonexisting image';
        track(event, { 'Image URI': uri });
      },
    );
    return () => {
      isShown = false;
    };
  }, [uri, height, width]);

  const thumb = uri && thumbs[uri];
  return (
    <View style={{ height, width }}>
      {!!thumb && (
        <Image
          key={attempt}
          onError={fail}
          resizeMode="cover"
          source={{ uri: thumb }}
          style={[styles.picture, style]}
        />
      )}
    </View>
  );
});

const styles = styleSheet.create({ picture: { height: '100%', width: '100%' } });
