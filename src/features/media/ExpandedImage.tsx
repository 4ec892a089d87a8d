import { useEffect, useState } from 'react';
import { Animated, View } from 'react-native';
import { eventBus } from '@/common/eventBus';
import { colors } from '@/common/styles/colors';
import { isChromebook } from '@/common/styles/screenUtils';
import { styleSheet } from '@/common/styles/styleSheet';
import { CloseButton } from '@/kit/buttons/CloseButton';
import { DownloadButton } from '@/kit/buttons/iconButtons';
import { useIsBigScreen } from '@/kit/contexts/OrientationContext';
import { ToolbarHeader } from '@/kit/headers/ToolbarHeader';
import type { ScreenNavigator } from '@/kit/navigation';
import { useWayOut } from '@/kit/useWayOut';
import { moving } from '@/platform/motion';
import { getStatusBarHeight, setStatusBar } from '@/platform/systemBars';
import { ImageDetails } from '@/ui/photos/ImageDetails';
import { PhotoPage } from '@/ui/photos/PhotoPage';
import { PhotoSurface, usePhotoSurface } from '@/ui/photos/PhotoSurface';
import { ZoomSlider } from './ZoomSlider';

export interface ExpandedImageProps {
  navigator: ScreenNavigator;
  uri?: string;
  /** The page's own picture: seen until the larger one comes, and when it doesn't. */
  pageUri?: string | null;
  imageOrigin?: string | null;
  /** HTML. */
  subtitle?: string | null;
  backgroundColor?: string;
  canSaveImage?: boolean;
  onSaveImage?(): void;
}

/** In points. A longer drag closes the picture. */
const dragToClose = 70;

/** One picture over the whole screen. */
export function ExpandedImage(props: ExpandedImageProps) {
  const { navigator, uri, pageUri, imageOrigin, subtitle, backgroundColor, canSaveImage = false, onSaveImage } = props;
  const [noDistractions, setNoDistractions] = useState(false);
  const [isZoomed, setZoomed] = useState(false);
  const [drag] = useState(() => ({ x: moving(0), y: moving(0) }));

  const close = useWayOut(() => {
    eventBus.emit('expanded.image', { expanded: false, uri: uri ?? '' });
    navigator.dismiss();
  });
  useEffect(() => {
    setStatusBar({ color: 'rgba(0, 0, 0, 1)' });
    return () => setStatusBar({ color: 'rgba(0, 0, 0, 0.2)' });
  }, []);
  useEffect(() => eventBus.emit('expanded.image', { expanded: true, uri: uri ?? '' }), [uri]);

  const settle = () => {
    for (const value of [drag.x, drag.y])
      Animated.spring(value, { toValue: 0, bounciness: 0, useNativeDriver: true }).start();
  };
  const surface = usePhotoSurface({
    onTap: () => setNoDistractions(!noDistractions),
    onDrag({ x, y }) {
      drag.x.setValue(x);
      drag.y.setValue(y);
    },
    onDrop: (drop) => (drop && Math.abs(drop.by.y) > dragToClose ? close() : settle()),
    onViewTransformed({ scale }) {
      if (scale > 1 !== isZoomed) setZoomed(scale > 1);
    },
  });
  const fading = (far: number) =>
    drag.y.interpolate({ inputRange: [-200, 0, 200], outputRange: [far, 1, far], extrapolate: 'clamp' });

  const isBig = useIsBigScreen();
  return (
    <View style={styles.screen} testID="expanded-image-container">
      <Animated.View style={[styleSheet.absoluteFill, styles.backdrop, { opacity: fading(0.2) }]} />
      <Animated.View style={[styles.screen, { opacity: fading(0.6) }]}>
        <PhotoSurface surface={surface}>
          <Animated.View style={{ transform: [{ translateX: drag.x }, { translateY: drag.y }] }}>
            <PhotoPage
              uri={uri}
              spareUri={pageUri}
              backgroundColor={backgroundColor}
              size={surface.size}
              touches={surface.touches}
              accessibilityLabel="Imagem"
            />
          </Animated.View>
        </PhotoSurface>
        {!noDistractions && isBig && <ZoomSlider touches={surface.touches} />}
        {!noDistractions && <ImageDetails imageOrigin={imageOrigin} subtitle={subtitle} />}
        {!noDistractions && !isZoomed && (
          <View style={styles.bar}>
            <ToolbarHeader
              bgColor={colors.FADED_BLACK}
              extraStyle={{ paddingTop: isChromebook() ? 0 : getStatusBarHeight() + 10 }}
              leftIcon={<CloseButton color={colors.NEUTRAL_LIGHTEST} onPress={close} testID="close-button" />}
              rightIcon={
                onSaveImage &&
                canSaveImage && (
                  <DownloadButton
                    accessibilityLabel="Salvar imagem"
                    color={colors.NEUTRAL_LIGHTEST}
                    size={24}
                    onPress={onSaveImage}
                  />
                )
              }
            />
          </View>
        )}
      </Animated.View>
    </View>
  );
}

const styles = styleSheet.create({
  screen: { flex: 1 },
  backdrop: { backgroundColor: colors.NEUTRAL_DARKEST },
  bar: { left: 0, position: 'absolute', right: 0, top: 0 },
});
