import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { BoxColors, colors } from '@/common/styles/colors';
import { ScalableStyleSheet } from '@/common/styles/ScalableStyleSheet';
import { DEPRECATED_TextButton } from '@/kit/buttons/DEPRECATED_TextButton';
import { HeaderWithIconAndBottomSeparator } from '@/kit/cards/boxHeaders';
import { RoundedBoxWithTitle } from '@/kit/cards/RoundedBoxWithTitle';
import { useIsBigScreen } from '@/kit/contexts/OrientationContext';
import { type SolutionFrameProps, SolutionTitle } from './CheckSolution';
import { SolutionIcon } from './SolutionIcon';
import { usePartRef } from './usePartRef';
import { type ExerciseCellsProps, Wording } from './Wording';

interface SolutionProps extends ExerciseCellsProps {
  renderSolutionRating?: () => ReactNode;
}

/** A solution that is shown and hidden together with the others of its page or exercise. */
export const Solution = ({ refsGetter, renderSolutionRating, ...wording }: SolutionProps) => (
  <View {...usePartRef(refsGetter, wording.cells)}>
    <View style={sheet.get(wording.scale).header}>
      <HeaderWithIconAndBottomSeparator
        color={colors.BLUE}
        fontScale={wording.scale}
        icon={<SolutionIcon />}
        text="Resolução"
      />
    </View>
    <Wording {...wording} />
    {renderSolutionRating?.()}
  </View>
);

interface NewLayoutSolutionProps extends SolutionProps, SolutionFrameProps {
  onQuestionSolutionDisplayToggle: () => void;
}

/** A solution that the reader has opened, and may close. */
export function NewLayoutSolution({
  refsGetter,
  renderSolutionRating,
  onQuestionSolutionDisplayToggle,
  mainColor = BoxColors.MAIN_BLUE,
  lightColor = BoxColors.MAIN_LIGHT_BLUE,
  ...wording
}: NewLayoutSolutionProps) {
  const { cells, scale } = wording;
  const isBig = useIsBigScreen();
  return (
    <View {...usePartRef(refsGetter, cells)} style={sheet.get(scale).frame}>
      <RoundedBoxWithTitle
        color={lightColor}
        title={
          <>
            <SolutionTitle mainColor={mainColor} scale={scale} />
            <DEPRECATED_TextButton
              fontScale={scale}
              onPress={onQuestionSolutionDisplayToggle}
              text={isBig ? 'OCULTAR RESOLUÇÃO' : 'OCULTAR'}
              textColor={mainColor}
            />
          </>
        }
      >
        {cells.length > 0 ? (
          <Wording {...wording} />
        ) : (
          <Text style={sheet.get(scale).missing}>Esta questão não possui resolução automática.</Text>
        )}
      </RoundedBoxWithTitle>
      {renderSolutionRating?.()}
    </View>
  );
}

const sheet = ScalableStyleSheet.create({
  header: { paddingHorizontal: 16 },
  frame: { marginHorizontal: 8 },
  missing: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Italic', fontSize: 14 },
});
