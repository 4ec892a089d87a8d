/*
 * Draws a single card that invites the teacher to make a list of exercises. It holds no state: a
 * press on the button or elsewhere on the card runs the one handler it was given, and the
 * component that renders it decides what that opens.
 */
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { CenteredGrid } from '@/kit/layout/CenteredGrid';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';

/**
 * The touchable around the card is not accessible as one element, so a screen reader can reach the
 * header, the text and the button separately.
 */
interface ActivityCreationCardsGridProps {
  /**
   * Gets no chapter id, so the caller has to bind it in the function it passes.
   */
  onHomeworkCreationCardPress(): void;
}

/** Leads to new homework. Exams and assignments can only be made on a computer. */
export const ActivityCreationCardsGrid = ({ onHomeworkCreationCardPress: create }: ActivityCreationCardsGridProps) => (
  <CenteredGrid>
    <NativeTouchable accessible={false} onPress={create}>
      <View style={styles.card}>
        <Text accessibilityRole="header" style={styles.title}>
          Listas de exercícios
        </Text>
        <Text style={styles.text}>
          Selecione questões e envie como <Text style={styles.bold}>exercícios</Text> para fazer em casa ou no momento
          de aula.
        </Text>
        <ChipButton label="Criar lista" onPress={create} width={168} />
      </View>
    </NativeTouchable>
  </CenteredGrid>
);

/**
 * The left border has a width and colour of its own, which win over the general ones: 5 in green
 * on the left, 1 in grey on the other sides.
 */
const styles = styleSheet.create({
  card: {
    alignItems: 'flex-start',
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    borderColor: colors.NEUTRAL_LIGHT,
    borderLeftColor: colors.BRAND_GREEN,
    borderLeftWidth: 5,
    borderRadius: 8,
    borderWidth: 1,
    gap: 12,
    justifyContent: 'space-between',
    marginTop: 24,
    minHeight: 158,
    padding: 16,
  },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 18 },
  text: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 14, lineHeight: 21 },
  bold: { fontFamily: 'Lato-Bold' },
});
