import { useState } from 'react';
import { Animated, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { createPlayback } from '@/features/media/createPlayback';
import { ControlBar, TitleBar } from '@/features/media/PlayerBars';
import type { PlaybackEvent } from '@/features/media/playback';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { AddLinkModal } from '@/ui/attachments/AddLinkModal';
import { DrivePermissionRequestModal } from '@/ui/attachments/DrivePermissionRequestModal';
import { ImageDetails } from '@/ui/photos/ImageDetails';
import { PhotosManager } from '@/ui/photos/PhotosManager';
import { DriveThumbnailsBar } from '@/ui/photos/ThumbnailsBar';
import { longText, Piece, StyledText } from './Piece';

const nothing = () => {};
const drawPhoto = (name: string | number, width: number, height: number) =>
  `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"><rect width="100%" height="100%" fill="#9bc"/><text x="50%" y="50%" font-size="200">${name}</text></svg>`,
  )}`;
const samples = Array.from({ length: 10 }, (_, index) => drawPhoto(index + 1, 800, index % 2 ? 600 : 1100));
const caption = `<p>${`${longText}. `.repeat(45)}</p>`;
const files = ['presentation', 'document', 'spreadsheet'].map((kind) => ({
  type: 'googleDriveFile' as const,
  fileId: kind,
  fileName: kind,
  mimeType: `application/vnd.google-apps.${kind}`,
}));

/** The pieces that show photos, videos and files, and the dialogs about what somebody attaches. */
export function MediaPieces({ fontScale }: { fontScale: number }) {
  const [open, setOpen] = useState('');
  const [link, setLink] = useState('');
  const [file, setFile] = useState(0);
  const close = () => setOpen('');
  return (
    <>
      <Piece name="PhotosManager, ao editar" isRow={false}>
        <EditedPhotos scale={fontScale} />
      </Piece>
      <Piece name="PhotosManager, ao ler" isRow={false}>
        <ReadPhotos scale={fontScale} />
      </Piece>
      <Piece name="ImageDetails" isRow={false}>
        <View style={{ backgroundColor: colors.NEUTRAL_DARK, height: 500 }}>
          <ImageDetails title="O ciclo da água" subtitle={caption} imageOrigin="Acervo" />
        </View>
      </Piece>
      <Piece name="VVideoPlayer" isRow={false}>
        <PlayerControls />
      </Piece>
      <Piece name="DriveThumbnailsBar">
        <DriveThumbnailsBar files={files} selectedIndex={file} onSelectedIndexChange={setFile} />
      </Piece>
      <Piece name="AddLinkModal">
        <ChipButton label="AddLinkModal" type="BORDERED" onPress={() => setOpen('link')} />
        <StyledText>{link}</StyledText>
        <AddLinkModal visible={open === 'link'} onAddLink={setLink} onHideModal={close} />
      </Piece>
      <Piece name="DrivePermissionRequestModal">
        <ChipButton label="DrivePermissionRequestModal" type="BORDERED" onPress={() => setOpen('drive')} />
        <DrivePermissionRequestModal
          visible={open === 'drive'}
          isOnline
          isLoading={false}
          onAccept={close}
          onReject={close}
        />
      </Piece>
    </>
  );
}

/** Each control that a player may have. */
function PlayerControls() {
  const [players] = useState(() => {
    const states: PlaybackEvent[][] = [
      [
        { type: 'load', duration: 60 },
        { type: 'progress', seconds: 12 },
      ],
      [
        { type: 'load', duration: 4000 },
        { type: 'slide', seconds: 1800 },
      ],
      [{ type: 'load', duration: 60 }, { type: 'end' }],
    ];
    return states.map((events) => {
      const playback = createPlayback();
      for (const event of events) playback.tell(event);
      return playback;
    });
  });
  const [shown] = useState(() => new Animated.Value(1));
  return players.map((playback, index) => (
    <View key={String(index)} style={{ backgroundColor: colors.NEUTRAL_DARK, height: 120 }}>
      <TitleBar shown={shown} title={longText} onClose={nothing} />
      <ControlBar
        shown={shown}
        playback={playback}
        onPlay={() => playback.tell({ type: 'play' })}
        onPause={() => playback.tell({ type: 'pause' })}
        onRepeat={() => playback.tell({ type: 'seek', seconds: 0 })}
        onNextRate={() => playback.tell({ type: 'next rate' })}
        onSlide={(seconds) => playback.tell({ type: 'slide', seconds })}
        onSeek={(seconds) => playback.tell({ type: 'seek', seconds })}
      />
    </View>
  ));
}

/** Begins with two photos: the buttons add and remove some. The first one could not be uploaded. */
function EditedPhotos({ scale }: { scale: number }) {
  const [count, setCount] = useState(2);
  const [selectedIndex, setSelectedIndex] = useState(1);
  const photoURIs = samples.slice(0, count);
  const add = () => {
    setCount(count + 1);
    setSelectedIndex(count);
  };
  return (
    <View style={{ height: 640 }}>
      <PhotosManager
        photoURIs={photoURIs}
        selectedIndex={selectedIndex}
        onSelectedIndexChange={setSelectedIndex}
        headerText="Fotos da resposta"
        onClosePress={nothing}
        photoLimit={10}
        onAddPhotoFromGalleryPress={add}
        onAddPhotoFromCameraPress={add}
        onDeletePress={() => {
          setCount(count - 1);
          setSelectedIndex(Math.min(selectedIndex, count - 2));
        }}
        onConfirmPhotoSelection={nothing}
        photoUploads={{ [photoURIs[0] ?? '']: { failed: true } }}
        scale={scale}
      />
    </View>
  );
}

function ReadPhotos({ scale }: { scale: number }) {
  const [selectedIndex, setSelectedIndex] = useState(0);
  const [degrees, setDegrees] = useState(0);
  return (
    <View style={{ height: 640 }}>
      <PhotosManager
        readOnly
        photoURIs={samples}
        selectedIndex={selectedIndex}
        onSelectedIndexChange={setSelectedIndex}
        headerText="Galeria de Fotos"
        onClosePress={nothing}
        selectedImageTitle={`Foto ${selectedIndex + 1}`}
        selectedImageSubtitle={caption}
        selectedImageOrigin="Acervo"
        photosRotationByURI={{ [samples[0] ?? '']: degrees }}
        shouldShowPhotoRotationButtons
        onPhotoRotationChange={(change) => setDegrees(degrees + change)}
        canSaveImage
        onSaveImage={nothing}
        scale={scale}
      />
    </View>
  );
}
