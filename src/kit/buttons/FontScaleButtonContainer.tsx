import { changeFontScale } from '@/actions/fontScale';
import { fontScales } from '@/common/utils';
import { getFontScale, isFontScaleFeatureEnabled } from '@/data/selectors/fontScale';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { FontScaleButton, type FontScaleButtonProps } from './FontScaleButton';

interface FontScaleButtonContainerProps extends Pick<FontScaleButtonProps, 'buttonColor' | 'isBordered'> {
  onChosen(scale: number, name?: string): void;
}

/** Lets readers choose the text size of chapters and exercises. Draws nothing while this feature is off. */
export function FontScaleButtonContainer({ onChosen, ...look }: FontScaleButtonContainerProps) {
  const dispatch = useAppDispatch();
  const fontScale = useAppSelector(getFontScale);
  if (!useAppSelector(isFontScaleFeatureEnabled)) return null;
  const choose = (scale: number) => {
    dispatch(changeFontScale(scale));
    onChosen(scale, Object.values(fontScales).find((one) => one.scale === scale)?.displayName);
  };
  return <FontScaleButton {...look} fontScale={fontScale} onChangeFontScale={choose} />;
}
