import type { ImageSourcePropType } from 'react-native';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { Illustration, Outcome } from './Outcome';

interface InterruptionPageProps {
  title: string;
  subTitle: string;
  picture: ImageSourcePropType;
  onPress(): void;
}

/** Says why the student can't continue an activity on this device. */
export const InterruptionPage = ({ title, subTitle, picture, onPress }: InterruptionPageProps) => (
  <Outcome subTitle={subTitle} title={title}>
    <Illustration source={picture} />
    <ChipButton label="Fechar" onPress={onPress} size="LARGE" width={272} />
  </Outcome>
);
