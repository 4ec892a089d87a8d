/*
 * Draws a row of thumbnails, for photos or for Drive documents, on the same `BaseThumbnailsBar`.
 * Both components map their items to thumbs with a test ID, a spoken label and a picture, and pass
 * the selection on as it came. The label counts from 1 and says whether the item is selected, so
 * it changes with `selectedIndex`.
 */
import { type LayoutChangeEvent, type StyleProp, View, type ViewStyle } from 'react-native';
import { ThumbImage } from '@/kit/media/ThumbImage';
import type { GoogleDriveAttachment } from '@/model/records/attachment';
import { AttachmentIcon } from '../attachments/AttachmentIcon';
import { BaseThumbnailsBar, type Selection } from './BaseThumbnailsBar';

/**
 * Serves as both height and width: a square picture covers the same area after a quarter turn.
 */
const pictureSize = 48;

interface PhotosThumbnailsBarProps extends Selection {
  photoURIs: readonly string[];
  photosRotationByURI?: Readonly<Record<string, number>>;
  failedUploadPhotoURIs?: readonly string[];
  getThumbsBarWidth?(event: LayoutChangeEvent): void;
  /** A thumbnail for which this is false stays empty. */
  isPictureWanted?(index: number): boolean;
  /** Added to the style of each thumbnail's frame. */
  thumbStyle?: StyleProp<ViewStyle>;
}

/**
 * The turn goes on a view around the picture: -90 becomes `-90deg`, and a photo without an entry
 * gets `0deg`. An unwanted picture is `false`, but its thumb keeps its place, label and failure
 * mark.
 */
export const PhotosThumbnailsBar = ({
  photoURIs,
  photosRotationByURI = {},
  failedUploadPhotoURIs = [],
  getThumbsBarWidth,
  isPictureWanted = () => true,
  ...bar
}: PhotosThumbnailsBarProps) => (
  <BaseThumbnailsBar
    {...bar}
    onLayout={getThumbsBarWidth}
    thumbs={photoURIs.map((uri, index) => ({
      testID: uri,
      label: `Miniatura da foto ${index + 1}. ${index === bar.selectedIndex ? 'Selecionada.' : 'Não selecionada.'}`,
      hasFailed: failedUploadPhotoURIs.includes(uri),
      picture: isPictureWanted(index) && (
        <View style={{ transform: [{ rotate: `${photosRotationByURI[uri] ?? 0}deg` }] }}>
          <ThumbImage uri={uri} height={pictureSize} width={pictureSize} />
        </View>
      ),
    }))}
  />
);
PhotosThumbnailsBar.displayName = 'PhotosThumbnailsBar';

export const DriveThumbnailsBar = ({ files, ...bar }: Selection & { files: readonly GoogleDriveAttachment[] }) => (
  <BaseThumbnailsBar
    {...bar}
    thumbs={files.map((file, index) => ({
      testID: file.fileId,
      label: `Miniatura do documento ${index + 1}. ${index === bar.selectedIndex ? 'Selecionado.' : 'Não selecionado.'}`,
      picture: <AttachmentIcon attachment={file} />,
    }))}
  />
);
DriveThumbnailsBar.displayName = 'DriveThumbnailsBar';
