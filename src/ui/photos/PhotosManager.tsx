/*
 * Fills the screen with a gallery and lays a header, a caption and a footer over it. Which photo
 * is selected is the parent's business: gallery and footer get the same index and report a new one
 * through `onSelectedIndexChange`, and no copy of it is kept here. The state held here is three
 * flags that the gallery's callbacks set. Two of them, a tap and a zoom, take the header, caption
 * and footer away, and the third is handed to the footer as `mayLoad`.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useState } from 'react';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { ScalableStyleSheet } from '@/common/styles/ScalableStyleSheet';
import { styleSheet } from '@/common/styles/styleSheet';
import type { PhotoUploads } from '@/store/photos/photoSlices';
import { FooterToolbar } from './FooterToolbar';
import { Gallery } from './Gallery';
import { HeaderToolbar } from './HeaderToolbar';
import { ImageDetails } from './ImageDetails';

export interface PhotosManagerProps {
  photoURIs: readonly string[];
  /** An index without a photo, such as -1, selects none. */
  selectedIndex: number;
  onSelectedIndexChange(index: number): void;
  /**
   * When set, the footer appears only from two photos on, and it gets no `onConfirmPhotoSelection`
   * even if the parent passes one.
   */
  readOnly?: boolean;
  headerText?: string;
  onClosePress?(): void;
  photosRotationByURI?: Readonly<Record<string, number>>;
  /** The size of the reader's letters; 1 is normal. */
  scale?: number;

  // While editing.
  /** 0 is no limit. */
  photoLimit?: number;
  onAddPhotoFromGalleryPress?(): void;
  onAddPhotoFromCameraPress?(): void;
  onDeletePress?(): void;
  onConfirmPhotoSelection?(): void;
  /**
   * Looked up by the photo's URI. A photo without an entry counts as not failed.
   */
  photoUploads?: PhotoUploads;

  // While reading.
  shouldShowPhotoRotationButtons?: boolean;
  /** In degrees, to the right. */
  onPhotoRotationChange?(changeInDegrees: number): void;
  onSaveImage?(): void;
  canSaveImage?: boolean;
  selectedImageTitle?: string | null;
  selectedImageSubtitle?: string | null;
  selectedImageOrigin?: string | null;
}

/** Photos over the whole screen, to look through or to edit. The parent keeps the photos and changes them. */
export function PhotosManager(props: PhotosManagerProps) {
  const { photoURIs, selectedIndex, onSelectedIndexChange, readOnly, photoLimit, photoUploads } = props;
  const { photosRotationByURI, scale = 1 } = props;
  const [immersiveMode, setImmersiveMode] = useState(false);
  // Kept apart from `immersiveMode`, so that bars which were tapped away stay away when a zoomed
  // photo goes back to scale 1.
  const [imageExpanded, setImageExpanded] = useState(false);
  const [hasPhoto, setHasPhoto] = useState(false);

  // Gallery and footer are given the same object, so that they can't differ on the photos, the
  // index or the turns.
  const selection = { photoURIs, selectedIndex, onSelectedIndexChange, photosRotationByURI };
  return (
    <View style={styles.screen}>
      <Gallery
        {...selection}
        onSingleTapConfirmed={() => setImmersiveMode((isImmersive) => !isImmersive)}
        onViewTransformed={(placement) => {
          // The state is set only when the scale crosses 1. From 1.5 to 1.6 both sides are true
          // and nothing is set, so a pinch does not draw the whole screen anew at each step.
          const isExpanded = placement.scale > 1;
          if (isExpanded !== imageExpanded) setImageExpanded(isExpanded);
        }}
        onPhotoSettled={setHasPhoto}
        ListEmptyComponent={
          <>
            <MaterialCommunityIcons name="emoticon-excited" size={90} color={colors.NEUTRAL_LIGHTEST} />
            <Text style={sheet.get(scale).empty}>Você possui 0 fotos :(</Text>
          </>
        }
      />
      {!imageExpanded && !immersiveMode && (
        <>
          <ImageDetails
            key={selectedIndex}
            title={props.selectedImageTitle}
            subtitle={props.selectedImageSubtitle}
            imageOrigin={props.selectedImageOrigin}
            extraStyle={styles.aboveFooter}
          />
          <View style={styles.header}>
            <HeaderToolbar
              {...props}
              scale={scale}
              canAddMorePhotos={!photoLimit || photoURIs.length < photoLimit}
              canDeletePhotos={selectedIndex in photoURIs}
            />
          </View>
          {(!readOnly || photoURIs.length > 1) && (
            <FooterToolbar
              {...selection}
              mayLoad={hasPhoto}
              failedUploadPhotoURIs={photoURIs.filter((uri) => photoUploads?.[uri]?.failed)}
              onConfirmPhotoSelection={readOnly ? undefined : props.onConfirmPhotoSelection}
              scale={scale}
            />
          )}
        </>
      )}
    </View>
  );
}
PhotosManager.displayName = 'PhotosManager';

/**
 * The header is placed absolutely, over the gallery. Hiding it therefore leaves the photo's size
 * and place as they are.
 */
const styles = styleSheet.create({
  screen: { backgroundColor: 'black', flex: 1 },
  header: { left: 0, position: 'absolute', right: 0, top: 0 },
  aboveFooter: { bottom: 86 },
});

const sheet = ScalableStyleSheet.create({
  empty: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Regular', fontSize: 14, textAlign: 'center' },
});
