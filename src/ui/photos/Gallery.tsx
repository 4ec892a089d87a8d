import { type ReactElement, useCallback, useEffect, useEffectEvent, useState } from 'react';
import { Animated, View } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import * as hardwareKeys from '@/platform/hardwareKeys';
import type { PhotoTouchReports } from './createPhotoTouches';
import { PhotoPage } from './PhotoPage';
import { PhotoSurface, usePhotoSurface } from './PhotoSurface';
import { getPageAfterSwipe, type Point } from './photoGeometry';
import { usePagePosition } from './usePagePosition';

interface GalleryProps extends Pick<PhotoTouchReports, 'onViewTransformed'> {
  photoURIs: readonly string[];
  selectedIndex: number;
  onSelectedIndexChange(index: number): void;
  onSingleTapConfirmed?(): void;
  /** The selected photo has loaded, or failed. */
  onPhotoSettled?(isSettled: true): void;
  photosRotationByURI?: Readonly<Record<string, number>>;
  ListEmptyComponent?: ReactElement;
}

/** The arrow keys of Chromebooks. They turn the pages by `page`, or move a zoomed photo by `way`, in points. */
const arrows: { key: 'left' | 'right' | 'up' | 'down'; page: number; way: Point }[] = [
  { key: 'left', page: -1, way: { x: 200, y: 0 } },
  { key: 'right', page: 1, way: { x: -200, y: 0 } },
  { key: 'up', page: 0, way: { x: 0, y: 200 } },
  { key: 'down', page: 0, way: { x: 0, y: -200 } },
];

/** Photos side by side, one at a time over the whole window. The parent has to keep the selection. */
export function Gallery({
  photoURIs,
  selectedIndex,
  onSelectedIndexChange,
  onSingleTapConfirmed,
  onViewTransformed,
  onPhotoSettled,
  photosRotationByURI = {},
  ListEmptyComponent,
}: GalleryProps) {
  const count = photoURIs.length;
  const { position, drag, goTo, limit } = usePagePosition(selectedIndex, count);
  const surface = usePhotoSurface({
    onTap: onSingleTapConfirmed,
    onViewTransformed,
    onGrab() {
      position.stopAnimation();
      drag.current.from = drag.current.now;
    },
    onDrag: ({ x }) => position.setValue(limit(drag.current.from - x / surface.size.width)),
    onDrop(drop) {
      if (!drop) return goTo(selectedIndex);
      const end = drag.current.from - drop.by.x / surface.size.width;
      const page = getPageAfterSwipe(end, selectedIndex, { by: drop.by.x, speed: drop.speed.x }, count);
      goTo(page);
      if (page !== selectedIndex) onSelectedIndexChange(page);
    },
  });

  const { touches, size } = surface;
  const pressKey = useEffectEvent((code: number) => {
    const arrow = arrows.find(({ key }) => hardwareKeys.codes[key] === code);
    if (!arrow) return false;
    const page = selectedIndex + arrow.page;
    if (touches.getScale() > 1) touches.slide(arrow.way);
    else if (arrow.page && page === limit(page)) onSelectedIndexChange(page);
    return true;
  });
  useEffect(() => hardwareKeys.onReleased((code) => pressKey(code)), []);

  // The selected photo loads first, then those beside it, no others.
  const [centre, setCentre] = useState(Number.NaN);
  const tellSettled = useCallback(() => {
    setCentre(selectedIndex);
    onPhotoSettled?.(true);
  }, [selectedIndex, onPhotoSettled]);
  const isNear = (index: number) => index === selectedIndex || Math.abs(index - centre) <= 1;

  if (!count) return <View style={styles.empty}>{ListEmptyComponent}</View>;
  const translateX = position.interpolate({ inputRange: [0, 1], outputRange: [0, -size.width] });
  return (
    <PhotoSurface surface={surface} style={styles.ground}>
      <Animated.View style={[styles.strip, { transform: [{ translateX }] }]}>
        {withKeys(photoURIs, photosRotationByURI).map(({ key, uri, degrees }, index) =>
          isNear(index) ? (
            <View key={key} style={[styles.page, size, { left: index * size.width }]}>
              <PhotoPage
                uri={uri}
                degrees={degrees}
                size={size}
                touches={index === selectedIndex ? touches : undefined}
                onSettled={index === selectedIndex ? tellSettled : undefined}
                accessibilityLabel={`Foto ${index + 1} de ${count}`}
              />
            </View>
          ) : null,
        )}
      </Animated.View>
    </PhotoSurface>
  );
}

/** Gives each page a key: the same photo may come twice, and a turned one is mounted anew. */
function withKeys(uris: readonly string[], turns: Readonly<Record<string, number>>) {
  const counts = new Map<string, number>();
  return uris.map((uri) => {
    const count = (counts.get(uri) ?? 0) + 1;
    counts.set(uri, count);
    const degrees = turns[uri] ?? 0;
    return { key: `${count} ${degrees} ${uri}`, uri, degrees };
  });
}

const styles = styleSheet.create({
  ground: { backgroundColor: 'black' },
  strip: { flex: 1 },
  page: { overflow: 'hidden', position: 'absolute', top: 0 },
  empty: { alignItems: 'center', backgroundColor: 'black', flex: 1, justifyContent: 'center' },
});
