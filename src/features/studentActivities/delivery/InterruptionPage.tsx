import type { ImageSourcePropType } from 'react-native';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { Illustration, Outcome } from './Outcome';

interface InterruptionPageProps {
  title: string;
  subTitle: string;
  picture: ImageSourcePropType;
  buttonLabel?: string;
  onPress(): void;
}

/** Ends an activity that cannot go on here. */
export const InterruptionPage = ({
  title,
  subTitle,
  picture,
  buttonLabel = 'Fechar',
  onPress,
}: InterruptionPageProps) => (
  <Outcome subTitle={subTitle} title={title}>
    <Illustration source={picture} />
    <ChipButton label={buttonLabel} onPress={onPress} size="LARGE" width={272} />
  </Outcome>
);
