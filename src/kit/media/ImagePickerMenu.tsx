import { type ComponentType, useEffect, useRef, useState } from 'react';
import { carryStatics } from '../gates/carryStatics';
import { ActionSheet } from '../modals/ActionSheet';
import type { DrawerHandle } from '../modals/Drawer';
import { type ImagePickerSettings, launchCamera, launchImageLibrary, type PickedImage } from './imagePicker';

interface Picking {
  imagePickerSettings?: ImagePickerSettings;
  /** Called as the camera or the gallery opens. `pick` brings the photos later: they are made smaller first. */
  onLaunch?(pick: Promise<PickedImage[]>): void;
  onImagePicked?(images: PickedImage[]): void;
  /** With a `UserCancelledError`, a `PermissionsDeniedError` or another error. */
  onImagePickingFailed(error: Error): void;
}

interface ImagePickerMenuProps extends Picking {
  /** True opens the menu, which at once sets `visible` back to false, and stays open all the same. */
  visible: boolean;
  changeVisibility(visible: boolean): void;
}

const sources = [
  { text: 'Tirar uma foto', iconName: 'camera-alt', launch: launchCamera },
  { text: 'Escolher imagem da galeria', iconName: 'image', launch: launchImageLibrary },
] as const;

/** Asks where a photo shall come from. */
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
      // Somebody may have opened the menu again while the photos were made smaller: it would lie over them.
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
