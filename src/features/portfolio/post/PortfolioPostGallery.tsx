import { useState } from 'react';
import { View } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import { useSafeWidth } from '@/kit/layout/useSafeMargins';
import type { ScreenNavigator } from '@/kit/navigation';
import { Carousel } from '@/kit/pager/Carousel';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import { getAttachmentUri } from '@/model/attachments/attachmentUtils';
import type { Attachment } from '@/model/records/attachment';
import { openAttachment } from '@/ui/attachments/openAttachment';
import { PortfolioPostImage } from '../PortfolioPostImage';
import { PortfolioPostGalleryThumbnails } from './PortfolioPostGalleryThumbnails';

interface PortfolioPostGalleryProps {
  images: readonly Attachment[];
  navigator: ScreenNavigator;
}

const widest = 476;
const margins = 32;

/** The photos of a post, swiped through or chosen below. A press enlarges the photo in view. */
export function PortfolioPostGallery({ images, navigator }: PortfolioPostGalleryProps) {
  const width = Math.min(useSafeWidth() - margins, widest);
  const [chosenIndex, setChosenIndex] = useState(0);
  // A refreshed post can have fewer photos than before.
  const selectedIndex = Math.min(chosenIndex, images.length - 1);
  const addresses = images.map((image) => getAttachmentUri(image) ?? '');
  return (
    <View style={[styles.gallery, { width }]}>
      <View style={styles.frame}>
        <Carousel
          borderBetweenCards={0}
          count={images.length}
          howMuchToShowOfNeighboringCards={0}
          onSelectedIndexChange={setChosenIndex}
          renderCard={(index) => {
            const image = images[index];
            return (
              image && (
                <NativeTouchable
                  accessibilityLabel={`Ampliar foto ${index + 1} de ${images.length}`}
                  onPress={() =>
                    openAttachment(image, navigator, {
                      shouldShowPhotoRotationButtons: true,
                      segmentContext: 'initial',
                    })
                  }
                >
                  <View style={styles.page}>
                    <PortfolioPostImage imgUrl={addresses[index] ?? ''} />
                  </View>
                </NativeTouchable>
              )
            );
          }}
          selectedIndex={selectedIndex}
          width={width}
        />
      </View>
      <PortfolioPostGalleryThumbnails
        onThumbnailPress={setChosenIndex}
        selectedIndex={selectedIndex}
        thumbnailImages={addresses}
      />
    </View>
  );
}

const height = 317.33;
const styles = styleSheet.create({
  gallery: { alignSelf: 'center' },
  frame: { borderRadius: 16, height, overflow: 'hidden' },
  page: { height },
});
