import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Text, View } from 'react-native';
import { BoxColors, colors } from '@/common/styles/colors';
import { ScalableStyleSheet } from '@/common/styles/ScalableStyleSheet';
import { DEPRECATED_TextButton } from '@/kit/buttons/DEPRECATED_TextButton';
import { HeaderWithIcon } from '@/kit/cards/boxHeaders';
import { RoundedBoxWithTitle } from '@/kit/cards/RoundedBoxWithTitle';
import { BaseSpinner } from '@/kit/feedback/Spinner';

export interface SolutionFrameProps {
  scale: number;
  mainColor?: string;
  lightColor?: string;
}

/** The title of a solution that readers open and close by themselves. */
export const SolutionTitle = ({ scale, mainColor = BoxColors.MAIN_BLUE }: SolutionFrameProps) => (
  <HeaderWithIcon
    color={colors.NEUTRAL_XXDARK}
    fontScale={scale}
    icon={<MaterialCommunityIcons name="lightbulb-on" />}
    iconColor={mainColor}
    text="Resolução"
  />
);

interface CheckSolutionProps extends SolutionFrameProps {
  /** Set while an opened solution is not loaded yet. As soon as it is loaded, it shows by itself. */
  missing?: 'awaited' | 'failed';
  onRetry: () => void;
  showCheckSolutionButton: boolean;
  /** Why the solution is held back, or who sees it. */
  solutionInfoText?: string | null;
  onQuestionSolutionDisplayToggle: () => void;
}

/** Stands in place of a solution that is hidden, or has not come. */
export function CheckSolution({
  showCheckSolutionButton,
  solutionInfoText,
  onQuestionSolutionDisplayToggle,
  missing,
  onRetry,
  ...frame
}: CheckSolutionProps) {
  const { mainColor = BoxColors.MAIN_BLUE, lightColor = BoxColors.MAIN_LIGHT_BLUE, scale } = frame;
  const styles = sheet.get(scale);
  const action = missing
    ? { onPress: onRetry, text: 'Tentar novamente' }
    : { onPress: onQuestionSolutionDisplayToggle, text: 'VER RESOLUÇÃO' };
  const button =
    missing === 'awaited' ? (
      <BaseSpinner color={mainColor} />
    ) : (
      <DEPRECATED_TextButton {...action} fontScale={scale} textColor={mainColor} />
    );
  if (!solutionInfoText) return <View style={styles.button}>{button}</View>;
  return (
    <View style={styles.frame}>
      <RoundedBoxWithTitle
        color={lightColor}
        title={
          <>
            <SolutionTitle {...frame} />
            {showCheckSolutionButton && button}
          </>
        }
      >
        <Text style={styles.text}>{solutionInfoText}</Text>
      </RoundedBoxWithTitle>
    </View>
  );
}

const sheet = ScalableStyleSheet.create({
  button: { alignItems: 'flex-end', marginHorizontal: 16 },
  frame: { marginHorizontal: 8 },
  text: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 15, lineHeight: 25 },
});
