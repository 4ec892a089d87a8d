import { useState } from 'react';
import { clamp } from '@/common/utils';
import { SegmentContext, type SegmentGroup } from '@/kit/contexts/SegmentContext';
import type { ScreenNavigator } from '@/kit/navigation';
import { useWayOut } from '@/kit/useWayOut';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { PhotosManager } from '@/ui/photos/PhotosManager';
import { isSavable, savePicture } from '@/ui/photos/savePicture';
import { usePhotoRotation } from '@/ui/photos/usePhotoRotation';

interface GalleryPhoto {
  uri: string;
  title?: string | null;
  /** HTML. */
  subtitle?: string | null;
  /** Shown where `subtitle` is left out. */
  question?: string | null;
  /** Who made the photo. */
  source?: string | null;
}

interface GalleryViewerSceneProps {
  navigator: ScreenNavigator;
  photos?: readonly GalleryPhoto[];
  initiallySelectedIndex?: number;
  /** Gets the position of the photo that was seen last, and closes the screen. */
  onClosePress?(selectedIndex: number): void;
  isZoomIn?: boolean;
  segmentContext?: SegmentGroup;
  shouldShowPhotoRotationButtons?: boolean;
}

/** Photos to look through: a gallery of a page, or what somebody attached. */
export function GalleryViewerScene({
  navigator,
  photos = [],
  initiallySelectedIndex = 0,
  onClosePress = () => navigator.dismiss(),
  isZoomIn,
  segmentContext = 'final',
  shouldShowPhotoRotationButtons,
}: GalleryViewerSceneProps) {
  const dispatch = useAppDispatch();
  const photosRotationByURI = useAppSelector((state) => state.photosRotationByURI);
  const rotatePhoto = usePhotoRotation();
  const [selectedIndex, setSelectedIndex] = useState(
    clamp(Math.trunc(initiallySelectedIndex) || 0, 0, Math.max(0, photos.length - 1)),
  );
  const close = useWayOut(() => onClosePress(selectedIndex));

  const photo = photos[selectedIndex];
  const title = photos.length === 1 ? 'Foto' : 'Galeria de Fotos';
  return (
    <SegmentContext value={segmentContext}>
      <PhotosManager
        readOnly
        photoURIs={photos.map(({ uri }) => uri)}
        selectedIndex={selectedIndex}
        onSelectedIndexChange={setSelectedIndex}
        headerText={isZoomIn ? 'Zoom in' : title}
        selectedImageTitle={photo?.title}
        selectedImageSubtitle={photo && 'subtitle' in photo ? photo.subtitle : photo?.question}
        selectedImageOrigin={photo?.source}
        photosRotationByURI={photosRotationByURI}
        shouldShowPhotoRotationButtons={shouldShowPhotoRotationButtons}
        onPhotoRotationChange={(changeInDegrees) => photo && rotatePhoto({ changeInDegrees, photoURI: photo.uri })}
        canSaveImage={isSavable(photo?.uri)}
        onSaveImage={() => photo && savePicture(photo.uri, dispatch)}
        onClosePress={close}
      />
    </SegmentContext>
  );
}
