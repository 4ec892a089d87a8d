import { ScrollView, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { useAutoScrollToItemIndex } from '@/kit/lists/useAutoScrollToItemIndex';
import { StyledTouchable } from '@/kit/touch/StyledTouchable';
import { PortfolioPostImage } from '../PortfolioPostImage';

interface PortfolioPostGalleryThumbnailsProps {
  thumbnailImages: readonly string[];
  selectedIndex: number;
  onThumbnailPress(index: number): void;
}

const itemWidth = 54;
const itemHorizontalMargin = 4;

/** All photos of a post, small, with a frame around the one in view. */
export function PortfolioPostGalleryThumbnails(props: PortfolioPostGalleryThumbnailsProps) {
  const { thumbnailImages, selectedIndex, onThumbnailPress } = props;
  const { scrollViewRef, onLayoutReady } = useAutoScrollToItemIndex({ selectedIndex, itemWidth, itemHorizontalMargin });
  return (
    <ScrollView
      ref={scrollViewRef}
      horizontal
      contentContainerStyle={styles.row}
      onLayout={onLayoutReady}
      showsHorizontalScrollIndicator={false}
      style={styles.strip}
    >
      {thumbnailImages.map((address, index) => (
        <StyledTouchable
          // biome-ignore lint/suspicious/noArrayIndexKey: a photo may be there twice
          key={index}
          accessibilityLabel={`Foto ${index + 1} de ${thumbnailImages.length}`}
          aria-selected={index === selectedIndex}
          onPress={() => onThumbnailPress(index)}
          style={[styles.frame, index === selectedIndex && styles.selected]}
        >
          <View style={styles.picture}>
            <PortfolioPostImage imgUrl={address} />
          </View>
        </StyledTouchable>
      ))}
    </ScrollView>
  );
}

const styles = styleSheet.create({
  strip: { flexGrow: 0 },
  row: { paddingLeft: 16, paddingVertical: 8 },
  frame: {
    borderColor: colors.NEUTRAL_LIGHTEST,
    borderRadius: 8,
    borderWidth: 2,
    height: itemWidth,
    marginHorizontal: itemHorizontalMargin,
    width: itemWidth,
  },
  selected: { borderColor: colors.DARK_BLUE },
  picture: {
    borderColor: colors.NEUTRAL_LIGHTEST,
    borderRadius: 6,
    borderWidth: 2,
    flex: 1,
    overflow: 'hidden',
  },
});
