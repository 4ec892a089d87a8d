import { useContext } from 'react';
import { Image, type ImageStyle, type StyleProp, View } from 'react-native';
import { isGifUri, isVideoUri } from '@/common/videoAddresses';
import { Video } from '@/platform/media/Video';
import { Platform } from '@/platform/Platform';
import { InViewContext } from '../contexts/InViewContext';
import { ImageWithPlaceholder } from './ImageWithPlaceholder';
import type { Size } from './useNaturalSize';

interface ImageOrVideoProps {
  source: { uri?: string | null };
  style?: StyleProp<ImageStyle>;
  backgroundColor?: string;
  /** Called with the natural size of a video. */
  onVideoLoad?(size: Size): void;
}

export function ImageOrVideo({ source: { uri }, style, backgroundColor, onVideoLoad }: ImageOrVideoProps) {
  const isInView = useContext(InViewContext);
  if (!uri) return null;
  if (isVideoUri(uri))
    return (
      <Video address={uri} loop muted paused={!isInView} fit="cover" style={style as object} onLoad={onVideoLoad} />
    );
  // React Native can't stop a moving picture, so it is not drawn while it is out of view.
  if (isGifUri(uri) && !isInView) return <View style={[style, { backgroundColor }]} />;
  // On Android, moving pictures are shown whole, also where their box has other proportions.
  if (Platform.OS === 'android' && isGifUri(uri)) return <Image source={{ uri }} style={style} resizeMode="contain" />;
  return <ImageWithPlaceholder source={{ uri }} style={style} backgroundColor={backgroundColor} />;
}
