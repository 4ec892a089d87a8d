import { useAppDispatch } from '@/store/hooks';
import { isSavable, savePicture } from '@/ui/photos/savePicture';
import { ExpandedImage, type ExpandedImageProps } from './ExpandedImage';

/** The screen of one picture of a page. */
export function ExpandedImageContainer({ canSaveImage = true, ...props }: ExpandedImageProps) {
  const dispatch = useAppDispatch();
  const { uri } = props;
  return (
    <ExpandedImage
      {...props}
      canSaveImage={canSaveImage && isSavable(uri)}
      onSaveImage={() => uri && savePicture(uri, dispatch)}
    />
  );
}
