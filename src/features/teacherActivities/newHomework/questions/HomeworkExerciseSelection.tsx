/*
 * Lays the chapter's exercises out in a carousel, each with a tick strip above its card, and keeps
 * one answer kind sheet for all of them. The selection lives in the parent: ticks, answer kinds
 * and page turns go out through callbacks and come back as props. Ticking an essay, or pressing
 * its answer kind, opens the sheet about that exercise. The header counts the selection and lets
 * the teacher continue once it isn't empty.
 */
import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { View } from 'react-native';
import { pluralize } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { isBigScreen } from '@/common/styles/screenUtils';
import { styleSheet } from '@/common/styles/styleSheet';
import { CloseButton } from '@/kit/buttons/CloseButton';
import { useIsBigScreen } from '@/kit/contexts/OrientationContext';
import { EmptyScreenContent } from '@/kit/feedback/EmptyScreenContent';
import { CarouselHeader } from '@/kit/headers/CarouselHeader';
import { useSheetAbout } from '@/kit/modals/useSheetAbout';
import { Carousel } from '@/kit/pager/Carousel';
import { useHasLargeLetters } from '@/kit/useHasLargeLetters';
import { getExerciseKind } from '@/model/answers/questions';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import { Platform } from '@/platform/Platform';
import { ExerciseCard } from '@/ui/exercises/ExerciseCard';
import type { HomeworkExerciseSelectionProps } from '../pageProps';
import { WizardHeader } from '../WizardHeader';
import { CheckableMiniHeader } from './CheckableMiniHeader';
import { ChooseAnswerKindModal } from './ChooseAnswerKindModal';

const noQuestions = 'Você não pode criar atividades porque este capítulo ainda não tem questões disponíveis';

/** The questions of the chapter side by side, to be ticked. */
export function HomeworkExerciseSelection(props: HomeworkExerciseSelectionProps) {
  // The keys of this record are the selected exercises, and a value is the answer kind or null. A
  // key with null is therefore still a selected question.
  const { exercises, answerKindBySelectedExerciseId: answerKinds, primaryColor } = props;
  const hasLargeLetters = useHasLargeLetters();
  const isTitleCentered = useIsBigScreen() && !hasLargeLetters;
  // Counts the selected ids, not the cards that are ticked: with { gone: 'text' } the title says 1
  // even if no exercise of the chapter has that id. An essay still without an answer kind counts
  // as well.
  const count = Object.keys(answerKinds).length;
  // `ChooseAnswerKindModal` keeps its essay question, also when the teacher turns to the next question meanwhile.
  const { subject: essay, ...sheet } = useSheetAbout<ExerciseV2>();

  // The tick is reported before the sheet opens, so the kind chosen there goes to a question that
  // is already selected. Unticking, and ticking any other kind of question, opens nothing.
  const check = (exercise: ExerciseV2, isChecked: boolean) => {
    props.onCheckedExerciseChange(exercise, isChecked);
    if (isChecked && getExerciseKind(exercise) === 'Essay') sheet.open(exercise);
  };
  const closeButton = <CloseButton color={colors.NEUTRAL_XXDARK} onPress={props.onClose} testID="close-btn" />;
  // This return must stay below the hooks: the list may go from empty to filled between renders,
  // and React needs the same hooks in the same order each time.
  if (exercises.length === 0) {
    return (
      <View style={styles.page}>
        <CarouselHeader leftIcon={closeButton} />
        <EmptyScreenContent icon={<MaterialIcons name="event-available" />}>{noQuestions}</EmptyScreenContent>
      </View>
    );
  }
  return (
    <View style={styles.page}>
      <WizardHeader
        canContinue={count > 0}
        isTitleCentered={isTitleCentered}
        leftIcon={closeButton}
        onContinue={props.onExercisesSubmit}
        title={`Questões (${count} ${pluralize(count, 'selecionada')})`}
      />
      <Carousel
        borderBetweenCards={0}
        count={exercises.length}
        howMuchToShowOfNeighboringCards={0}
        onSelectedIndexChange={props.onCurrentExerciseIndexChange}
        renderCard={(index) => {
          // An index outside the list gives undefined, and then no card is drawn.
          const exercise = exercises[index];
          // Whether the question is ticked is asked with `in`, not by the value: { a: null } must
          // show question a as ticked, yet without an answer kind button. The number on the card
          // starts at 1, while the test ID keeps the index from 0.
          return (
            exercise && (
              <View style={styles.card} testID={`exercise-card-${index}`}>
                <CheckableMiniHeader
                  answerKind={answerKinds[exercise.id]}
                  isSelected={exercise.id in answerKinds}
                  onDisplayAnswerKindModal={() => sheet.open(exercise)}
                  onUseExerciseCheck={(isChecked) => check(exercise, isChecked)}
                  primaryColor={primaryColor}
                />
                <ExerciseCard
                  chapterId={props.chapter.id}
                  exercise={exercise}
                  number={index + 1}
                  onExerciseReportProblemPress={props.onReportProblemButtonPress}
                  primaryColor={primaryColor}
                  shouldShowSolutions
                  showReportProblemButton={props.showReportProblemButton}
                  showUsedOnHomeworkTag={props.usedExerciseIds.has(exercise.id)}
                  syllabusId={props.syllabusId}
                />
              </View>
            )
          );
        }}
        selectedIndex={props.currentExerciseIndex}
        showNavigationArrows={isBigScreen() && Platform.OS === 'android'}
      />
      <ChooseAnswerKindModal
        answerKind={essay && answerKinds[essay.id]}
        onAnswerKindChange={(answerKind) => essay && props.onAnswerKindChange(essay.id, answerKind)}
        onDismiss={sheet.close}
        primaryColor={primaryColor}
        visible={sheet.isOpen}
      />
    </View>
  );
}

const styles = styleSheet.create({
  page: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 },
  card: { flex: 1 },
});
