import { memo, useEffect, useState } from 'react';
import { Animated, Image, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { BasicRetryComponent } from '@/kit/feedback/errorViews';
import { Spinner } from '@/kit/feedback/Spinner';
import type { Size } from '@/kit/media/useNaturalSize';
import { loadedSize } from '@/platform/media/loadedSize';
import type { PhotoTouches } from './createPhotoTouches';
import { fitInto, turn } from './photoGeometry';

interface PhotoPageProps {
  uri?: string | null;
  /** Shown until the photo has loaded, and if it fails. */
  spareUri?: string | null;
  /** How far the photo is turned to the right. */
  degrees?: number;
  backgroundColor?: string;
  /** Of the `PhotoSurface` around it. */
  size: Size;
  /** Given to the one photo that fingers can move now. */
  touches?: PhotoTouches;
  /** The photo has loaded, or failed. */
  onSettled?(): void;
  accessibilityLabel?: string;
}

/**
 * Android would load a photo file in the size of its view, which is blurred when people zoom in. Three times that size
 * is sharp enough, and huge photos are still made smaller.
 */
const sharpWhenZoomed = { resizeMethod: 'resize', resizeMultiplier: 3 } as const;

/** One photo, as large as the window lets it be. */
export const PhotoPage = memo(function PhotoPage(props: PhotoPageProps) {
  const { uri, spareUri, degrees = 0, backgroundColor, size, touches, onSettled, accessibilityLabel } = props;
  const [attempt, setAttempt] = useState(0);
  const [outcomes, setOutcomes] = useState<Record<string, Size | 'failed'>>({});

  const addresses = [...new Set([uri, spareUri])].filter((address) => !!address) as string[];
  const come = addresses.findIndex((address) => typeof outcomes[address] === 'object');
  const isLost = addresses.every((address) => outcomes[address] === 'failed');
  const natural = outcomes[addresses[come] ?? ''];

  useEffect(() => {
    const isKnown = typeof natural === 'object' && natural.width > 0 && natural.height > 0;
    touches?.fit(size, isKnown ? fitInto(size, turn(natural, degrees)) : size);
  }, [touches, size, natural, degrees]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another window or turn begins with the whole photo.
  useEffect(() => touches?.showWhole(), [touches, size, degrees]);

  const isSettled = come >= 0 || isLost;
  useEffect(() => {
    if (isSettled) onSettled?.();
  }, [isSettled, onSettled]);

  const tell = (address: string, outcome: Size | 'failed') =>
    setOutcomes((known) => ({ ...known, [address]: outcome }));
  const retry = () => {
    setOutcomes({});
    setAttempt(attempt + 1);
  };
  return (
    <Animated.View style={[styles.page, size, { backgroundColor }, touches && { transform: touches.transform }]}>
      {/* The photo lies above the picture of `spareUri`, which goes once the photo has come. */}
      {addresses
        .slice(0, come < 0 ? undefined : come + 1)
        .reverse()
        .filter((address) => outcomes[address] !== 'failed')
        .map((address) => (
          <View key={`${address} ${attempt}`} style={styles.photo} pointerEvents="none">
            <Image
              {...sharpWhenZoomed}
              accessible={accessibilityLabel !== undefined}
              accessibilityLabel={accessibilityLabel}
              source={{ uri: address }}
              resizeMode="contain"
              style={[turn(size, degrees), { transform: [{ rotate: `${degrees}deg` }] }]}
              onLoad={(event) => tell(address, loadedSize(event))}
              onError={() => tell(address, 'failed')}
            />
          </View>
        ))}
      {!isSettled && <Spinner style={styles.spinner} />}
      {isLost && (
        <View style={styles.lost}>
          <BasicRetryComponent performRetry={retry} style={styles.retry} />
        </View>
      )}
    </Animated.View>
  );
});

const styles = styleSheet.create({
  page: { alignItems: 'center', justifyContent: 'center' },
  photo: { ...styleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  spinner: { ...styleSheet.absoluteFill, backgroundColor: colors.NEUTRAL_DARKEST },
  lost: { height: 150, width: 240 },
  retry: { borderRadius: 4 },
});
