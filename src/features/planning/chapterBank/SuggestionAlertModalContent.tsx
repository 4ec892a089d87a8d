import { Text } from 'react-native';
import { emojis } from '@/common/emojis';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { getYearName } from '@/model/tags/tagUtils';

interface SuggestionAlertModalContentProps {
  /** Full names of the segments. */
  chapterSegment: string;
  syllabusSegment: string;
  syllabusSchoolYearId: string;
  primaryColor: string;
  onContinue(): void;
  onCancel(): void;
}

/** Asks before a chapter of another segment goes into a plan. */
export const SuggestionAlertModalContent = (props: SuggestionAlertModalContentProps) => (
  <>
    <Text style={styles.emoji}>{emojis.thinking}</Text>
    <Text style={styles.text}>
      {`Você está adicionando um capítulo que não pertence ao ciclo do ${props.syllabusSegment}`}
    </Text>
    <Text style={[styles.text, styles.question]}>
      {`Deseja adicionar este capítulo de ${props.chapterSegment.toUpperCase()} no seu planejamento de ${getYearName(
        props.syllabusSchoolYearId,
      ).toUpperCase()}?`}
    </Text>
    <ChipButton
      color={props.primaryColor}
      label="Sim, quero adicionar"
      onPress={props.onContinue}
      size="LARGE"
      uppercase
      width={layoutConstants.SUBMIT_BUTTON_WIDTH}
    />
    <ChipButton
      color={props.primaryColor}
      label="Voltar"
      onPress={props.onCancel}
      size="LARGE"
      type="TEXT_ONLY"
      uppercase
      width={layoutConstants.SUBMIT_BUTTON_WIDTH}
    />
  </>
);

const styles = styleSheet.create({
  emoji: { fontSize: 40, lineHeight: 50, textAlign: 'center' },
  text: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 16, textAlign: 'center' },
  question: { fontFamily: 'Lato-Bold' },
});
