import type { ReactNode } from 'react';
import { Pressable, Text } from 'react-native';
import { pluralize } from '@/common/stringUtils';
import { BoxColors, colors } from '@/common/styles/colors';
import { ScalableStyleSheet } from '@/common/styles/ScalableStyleSheet';
import { RoundedBoxWithTitle } from '@/kit/cards/RoundedBoxWithTitle';
import { type AnsweringStudent, TitleRow } from './TitleRow';

export interface AnswerFrameProps {
  student?: AnsweringStudent | null;
  /** In a report the frame has the student's name. */
  onActivityReport?: boolean;
  /** The answer's photos that did not reach the school. */
  failedPhotoUploads?: readonly unknown[];
  mainColor?: string;
  lightColor?: string;
  scale?: number;
}

interface Props extends AnswerFrameProps {
  /** A press anywhere in the frame. */
  onPress?: () => void;
  children: ReactNode;
}

/** The coloured area around an answer, whatever its kind. */
export function AnswerFrame({ failedPhotoUploads = [], lightColor, onPress, children, ...title }: Props) {
  const failed = failedPhotoUploads.length;
  return (
    // If the frame were accessible, screen readers would not find the buttons and fields inside.
    <Pressable accessible={false} focusable={false} disabled={!onPress} onPress={onPress}>
      <RoundedBoxWithTitle title={<TitleRow {...title} />} color={lightColor ?? BoxColors.MAIN_LIGHT_BLUE}>
        {children}
        {failed > 0 && (
          <Text style={sheet.get(title.scale ?? 1).failure}>
            {`${failed} ${pluralize(failed, 'imagem', 'imagens')} com falha no envio`}
          </Text>
        )}
      </RoundedBoxWithTitle>
    </Pressable>
  );
}

const sheet = ScalableStyleSheet.create({
  failure: { color: colors.ERROR_RED, fontFamily: 'Lato-Regular', fontSize: 14, marginTop: 8 },
});
