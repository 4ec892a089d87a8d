import { useAppDispatch, useGetState } from '@/store/hooks';
import { changePhotoRotation } from '@/store/photos/photoSlices';

/** Turns a photo wherever it is shown. Its file stays as it is. */
export function usePhotoRotation() {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  // The stored turn is read at each press, so that two quick presses add up.
  return ({ changeInDegrees, photoURI }: { changeInDegrees: number; photoURI: string }) => {
    const turn = getState().photosRotationByURI[photoURI] ?? 0;
    dispatch(changePhotoRotation(photoURI, (turn + changeInDegrees) % 360 || 0));
  };
}
