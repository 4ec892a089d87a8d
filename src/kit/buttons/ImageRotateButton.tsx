import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { colors } from '@/common/styles/colors';
import { ChipButton } from './ChipButton';

type ImageRotateButtonProps = {
  rotationSide: 'LEFT' | 'RIGHT';
  /** Called with the turn in degrees: 90 to the right, -90 to the left. */
  onPhotoRotationChange: (angle: number) => void;
};

export function ImageRotateButton({ rotationSide, onPhotoRotationChange }: ImageRotateButtonProps) {
  const isLeft = rotationSide === 'LEFT';
  const look = { color: colors.BUTTON_BLUE_MEDIUM, transform: [{ scaleX: isLeft ? 1 : -1 }] };
  return (
    <ChipButton
      type="BORDERED"
      accessibilityLabel={`Girar para a ${isLeft ? 'esquerda' : 'direita'}`}
      icon={<MaterialCommunityIcons name="format-rotate-90" style={look} />}
      onPress={() => onPhotoRotationChange(isLeft ? -90 : 90)}
    />
  );
}
