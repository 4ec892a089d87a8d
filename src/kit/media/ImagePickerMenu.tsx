import { type ComponentType, useEffect, useRef, useState } from 'react';
import { carryStatics } from '../gates/carryStatics';
import { ActionSheet } from '../modals/ActionSheet';
import type { DrawerHandle } from '../modals/Drawer';
import { type ImagePickerSettings, launchCamera, launchImageLibrary, type PickedImage } from './imagePicker';

interface Picking {
  imagePickerSettings?: ImagePickerSettings;
  /** The camera or the gallery opens. Its photos come some time after it has closed: they are made smaller first. */
  onLaunch?(pick: Promise<PickedImage[]>): void;
  onImagePicked?(images: PickedImage[]): void;
  /** With a `UserCancelledError`, a `PermissionsDeniedError` or another error. */
  onImagePickingFailed(error: Error): void;
}

interface ImagePickerMenuProps extends Picking {
  /** Asks for the menu once; the menu takes the wish back. */
  visible: boolean;
  changeVisibility(visible: boolean): void;
}

const sources = [
  { text: 'Tirar uma foto', iconName: 'camera-alt', launch: launchCamera },
  { text: 'Escolher imagem da galeria', iconName: 'image', launch: launchImageLibrary },
] as const;

/** Where a photo shall come from. */
export function ImagePickerMenu({ visible, changeVisibility, ...picking }: ImagePickerMenuProps) {
  const sheet = useRef<DrawerHandle>(null);
  useEffect(() => {
    if (!visible) return;
    sheet.current?.show();
    changeVisibility(false);
  }, [visible, changeVisibility]);

  const launch = (index: number) => {
    const source = sources[index];
    if (!source) return;
    const pick = source.launch(picking.imagePickerSettings).then((images) => {
      // Asked for once more meanwhile, the menu would lie over the photos.
      sheet.current?.hide(-1);
      return images;
    });
    picking.onLaunch?.(pick);
    pick.then(picking.onImagePicked, picking.onImagePickingFailed);
  };
  return <ActionSheet onPress={launch} options={sources} ref={sheet} />;
}

interface WithMenu {
  setImagePickerMenuVisibility(visible: boolean): void;
}

/** Gives a component a menu of its own, and the function that opens it. */
export function withImagePickerMenu<Props extends object>(Component: ComponentType<Props & WithMenu>) {
  function WithImagePickerMenu({
    imagePickerSettings,
    onImagePicked,
    onImagePickingFailed,
    ...props
  }: Picking & Props) {
    const [isVisible, setVisible] = useState(false);
    return (
      <>
        <Component {...(props as Props)} setImagePickerMenuVisibility={setVisible} />
        <ImagePickerMenu
          changeVisibility={setVisible}
          imagePickerSettings={imagePickerSettings}
          onImagePicked={onImagePicked}
          onImagePickingFailed={onImagePickingFailed}
          visible={isVisible}
        />
      </>
    );
  }
  return carryStatics(WithImagePickerMenu, Component, 'WithImagePickerMenu');
}
