/*
 * Sums up the steps it is given in up to two columns, one for the basic training and one for the
 * complementary. Both counts come from getCompletionStats, and a training without steps gets no
 * column. StudyPlanProgress supplies the frame and the explanation, while the small components
 * below draw the figures.
 */
import { Text, View } from 'react-native';
import { pluralize } from '@/common/stringUtils';
import { colors, StudyGuideColors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { StackedBar } from '@/kit/feedback/StackedBar';
import { type CountedStep, getCompletionStats } from '@/model/studyGuide/completion';
import { StudyPlanProgress } from './StudyPlanProgress';

/** How much of the week's study plan the student has done. */
export function TrainingSummaries({ activities }: { activities: readonly CountedStep[] }) {
  const { basic, complementary } = getCompletionStats(activities);
  // The basic column stretches only when it has a neighbour to share the row with. Alone it keeps
  // its natural width and the row centres it.
  const hasBoth = basic.total > 0 && complementary.total > 0;
  return (
    <View style={styles.row}>
      {basic.total > 0 && (
        <StudyPlanProgress
          color={StudyGuideColors.ORANGE}
          explanationText="Com um esforço mínimo, você já melhora seu aprendizado."
          secondaryTitle="Melhorar o seu aprendizado"
          style={hasBoth && styles.beside}
          title="Treino básico"
        >
          <BasicTrainingProgress {...basic} />
        </StudyPlanProgress>
      )}
      {complementary.total > 0 && (
        <>
          <View style={styles.separator} />
          <StudyPlanProgress
            color={StudyGuideColors.BLUE}
            explanationText="Com um esforço extra, seus resultados serão potencializados."
            secondaryTitle="Resultados potencializados"
            style={styles.beside}
            title="Quero ir além"
          >
            <ComplementaryTrainingProgress completed={complementary.completed} />
          </StudyPlanProgress>
        </>
      )}
    </View>
  );
}

/**
 * With 3 of 5 steps done the text reads '3/5 Concluídas' and the bar gets an orange part of 3 and
 * a grey part of 2. The caller draws it only for a total above 0, so the bar has something to
 * divide.
 */
const BasicTrainingProgress = ({ completed, total }: { completed: number; total: number }) => (
  <View style={styles.basic}>
    <Text style={styles.text}>{`${completed}/${total} Concluídas`}</Text>
    <StackedBar
      entries={[
        { value: completed, color: StudyGuideColors.ORANGE },
        { value: total - completed, color: colors.NEUTRAL_XDARK },
      ]}
      height={8}
    />
  </View>
);

/** Names no total: this training is extra, and no student should seem to fall short of it. */
const ComplementaryTrainingProgress = ({ completed }: { completed: number }) => (
  <Text style={styles.text}>
    <Text style={styles.number}>{completed}</Text>
    <Text style={styles.achievements}>{` ${pluralize(completed, 'conquista')}`}</Text>
  </Text>
);

/**
 * In beside, a basis of 0 with equal growth gives both columns the same share whatever the length
 * of their texts. StudyPlanProgress still caps each at a width of 360.
 */
const styles = styleSheet.create({
  row: { backgroundColor: colors.NEUTRAL_DARKEST, flexDirection: 'row', justifyContent: 'center' },
  beside: { flexBasis: 0, flexGrow: 1 },
  separator: { backgroundColor: colors.NEUTRAL_XDARK, marginVertical: 16, width: 1 },
  basic: { gap: 8 },
  text: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Regular', fontSize: 14 },
  number: { fontFamily: 'Lato-Bold', fontSize: 24 },
  achievements: { fontFamily: 'Lato-Italic' },
});
