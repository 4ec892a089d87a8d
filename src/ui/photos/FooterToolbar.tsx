import { useEffect, useRef, useState } from 'react';
import { ScrollView, type ScrollViewInstance, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { ScalableStyleSheet } from '@/common/styles/ScalableStyleSheet';
import { styleSheet } from '@/common/styles/styleSheet';
import { StyledTouchable } from '@/kit/touch/StyledTouchable';
import { THUMB_MARGIN, THUMB_WIDTH } from './BaseThumbnailsBar';
import { PhotosThumbnailsBar } from './ThumbnailsBar';

interface FooterToolbarProps {
  photoURIs: readonly string[];
  selectedIndex: number;
  onSelectedIndexChange(index: number): void;
  photosRotationByURI?: Readonly<Record<string, number>>;
  failedUploadPhotoURIs: readonly string[];
  onConfirmPhotoSelection?(): void;
  /** False until the first large photo has loaded or failed: thumbnails unpack whole photos, and would delay it. */
  mayLoad: boolean;
  scale: number;
}

/** The margin that cuts the last thumbnail in view in half, so that people see that there are more. */
function getThumbMargin(areaWidth: number): number {
  const places = Math.floor(areaWidth / (THUMB_WIDTH + 2 * THUMB_MARGIN)) + 0.5;
  return (areaWidth - places * THUMB_WIDTH) / (2 * places) || THUMB_MARGIN;
}

export function FooterToolbar({ onConfirmPhotoSelection, mayLoad, scale, ...thumbs }: FooterToolbarProps) {
  const { selectedIndex } = thumbs;
  const [areaWidth, setAreaWidth] = useState(Number.POSITIVE_INFINITY);
  const [barWidth, setBarWidth] = useState(0);
  const marginHorizontal = getThumbMargin(areaWidth);
  const area = useRef<ScrollViewInstance>(null);
  const place = THUMB_WIDTH + 2 * marginHorizontal;
  const [firstSeen, setFirstSeen] = useState(0);
  const lastSeen = firstSeen + (Number.isFinite(areaWidth) ? Math.ceil(areaWidth / place) : 0);
  const isScrollable = barWidth > areaWidth;
  useEffect(() => {
    if (isScrollable) area.current?.scrollTo({ x: Math.max(0, (selectedIndex + 0.5) * place - areaWidth / 2) });
  }, [selectedIndex, place, areaWidth, isScrollable]);
  return (
    <View style={styles.bar}>
      <ScrollView
        ref={area}
        horizontal
        showsHorizontalScrollIndicator
        scrollEnabled={isScrollable}
        onScroll={({ nativeEvent }) => setFirstSeen(Math.floor(nativeEvent.contentOffset.x / place))}
        scrollEventThrottle={100}
        onLayout={({ nativeEvent }) => setAreaWidth(nativeEvent.layout.width)}
        style={styles.area}
        contentContainerStyle={styles.content}
      >
        <PhotosThumbnailsBar
          {...thumbs}
          getThumbsBarWidth={({ nativeEvent }) => setBarWidth(nativeEvent.layout.width)}
          isPictureWanted={(index) => mayLoad && index >= firstSeen && index <= lastSeen}
          thumbStyle={{ marginHorizontal }}
        />
      </ScrollView>
      {onConfirmPhotoSelection && (
        <StyledTouchable onPress={onConfirmPhotoSelection} testID="use-photo-btn">
          <Text style={sheet.get(scale).save}>SALVAR</Text>
        </StyledTouchable>
      )}
    </View>
  );
}
FooterToolbar.displayName = 'FooterToolbar';

const styles = styleSheet.create({
  bar: {
    alignItems: 'center',
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    bottom: 0,
    flexDirection: 'row',
    height: 66,
    left: 0,
    position: 'absolute',
    right: 0,
  },
  area: { flex: 1 },
  content: { alignItems: 'center' },
});

const sheet = ScalableStyleSheet.create({
  save: { color: colors.BLUE, fontFamily: 'Lato-Bold', fontSize: 17, padding: 12 },
});
