import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { type ComponentType, memo } from 'react';
import { type StyleProp, Text, View, type ViewStyle } from 'react-native';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { MiniHeader } from '@/kit/cards/boxHeaders';
import { ExpandedCard } from '@/kit/cards/ExpandedCard';
import { ArrowKeyScrollView } from '@/kit/lists/ArrowKeyScrollView';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import { KeyboardRoom } from '@/kit/typing/KeyboardRoom';
import { getUserAnswer } from '@/model/answers/isAnswered';
import type { AnswerCorrectness } from '@/model/answers/questions';
import { getSolutionsLabel } from '@/model/exercises/solutionParts';
import { AnswerBlocker } from './AnswerBlocker';
import { CantAnswerWarning } from './CantAnswerWarning';
import { ExerciseCardFooter, type ExerciseCardFooterProps } from './ExerciseCardFooter';
import { ExerciseRenderer, type ExerciseRendererProps } from './ExerciseRenderer';
import { SolutionsToggleFooter } from './SolutionsToggleFooter';
import { useChapterExercises } from './useChapterExercises';
import { useFilledExercise } from './useFilledExercise';
import { useSolutionScroll } from './useSolutionScroll';

type DrawnAsGiven =
  | 'syllabusId'
  | 'showIsNewTag'
  | 'showUsedOnHomeworkTag'
  | 'showExerciseNumber'
  | 'showReportProblemButton'
  | 'onExerciseReportProblemPress'
  | 'belongsToAnotherAuthor'
  | 'pointsByQuestionId'
  | 'getChoiceRate'
  | 'renderQuestionAnswers'
  | 'renderSolutionRating';

export interface ExerciseCardProps extends ExerciseCardFooterProps, Pick<ExerciseRendererProps, DrawnAsGiven> {
  /** From 1. */
  number?: number;
  fontScale?: number;
  canAnswer?: boolean;
  /** What the student wrote, shown with the solution. */
  answerText?: string | null;
  /** How the last answer was judged. If set, choices and solution are hidden until the student asks for them. */
  answerBlockerType?: AnswerCorrectness | null;
  onSolutionRequest?: () => void;
  showFooter?: boolean;
  showTryAgain?: boolean;
  onTryAgain?: () => void;
  shouldShowCantAnswerWarning?: boolean;
  onCloseCantAnswerWarning?: () => void;
  shouldShowSolutions?: boolean;
  /** Whether a switch shows and hides all solutions of the exercise. It is for teachers. */
  shouldShowToggle?: boolean;
  onSolutionsDisplayToggle?: (exerciseId: string) => void;
  /** Draws the answers that teachers share with each other. */
  PublicAnswers?: ComponentType<{ chapterId?: string; exerciseId: string }>;
  extraCardStyle?: StyleProp<ViewStyle>;
}

/** One exercise as large as its screen, with all that is done with it there. */
export const ExerciseCard = memo(function ExerciseCard(props: ExerciseCardProps) {
  const { answerBlockerType, areAnswersPublic = false, canAnswer = false, chapterId, exerciseKind, number } = props;
  const { fontScale = 1, primaryColor, PublicAnswers, shouldShowSolutions = false } = props;
  const chapter = useChapterExercises();
  const { syllabusId } = props;
  const exercise = useFilledExercise(props.exercise, { chapterId, syllabusId, collectionId: chapter?.collectionId });
  const { scrollView, refsGetter } = useSolutionScroll(exercise, shouldShowSolutions);
  const solutionsLabel = props.shouldShowToggle ? getSolutionsLabel(exercise) : null;
  // Where false, each question has a button for its own solution, as on the pages of a chapter.
  const isWholeSolved = Boolean(solutionsLabel || answerBlockerType || shouldShowSolutions);
  return (
    <KeyboardRoom scrollView={scrollView} style={styles.room}>
      <ExpandedCard extraStyle={props.extraCardStyle}>
        {props.shouldShowCantAnswerWarning && <CantAnswerWarning onClose={props.onCloseCantAnswerWarning} />}
        {props.showTryAgain && <TryAgainHeader color={primaryColor} onPress={props.onTryAgain} />}
        <ArrowKeyScrollView
          ref={scrollView}
          contentContainerStyle={styles.content}
          keyboardShouldPersistTaps="handled"
          removeClippedSubviews={false}
          showsVerticalScrollIndicator={false}
        >
          <View style={styles.column}>
            <ExerciseRenderer
              {...props}
              {...{ areAnswersPublic, exercise, refsGetter }}
              answerText={canAnswer && exerciseKind === 'Essay' ? getUserAnswer(true, props.answerText) : null}
              canSelectChoice={canAnswer}
              index={number === undefined ? undefined : number - 1}
              onQuestionSolutionDisplayToggle={chapter?.onQuestionSolutionDisplayToggle}
              questionIdsDisplayingSolutions={isWholeSolved ? undefined : chapter?.questionIdsDisplayingSolutions}
              scale={fontScale}
              secondaryColor={primaryColor}
              showCheckSolutionButton={isWholeSolved ? undefined : chapter?.showCheckSolutionButton(true)}
              showChoices={!answerBlockerType}
              showSolutions={shouldShowSolutions && !answerBlockerType && !areAnswersPublic}
            />
            {answerBlockerType && (
              <AnswerBlocker blockerType={answerBlockerType} onSolutionRequest={props.onSolutionRequest} />
            )}
            {areAnswersPublic && PublicAnswers && <PublicAnswers chapterId={chapterId} exerciseId={exercise.id} />}
          </View>
        </ArrowKeyScrollView>
        {props.showFooter && <ExerciseCardFooter {...props} exercise={exercise} />}
      </ExpandedCard>
      {solutionsLabel && (
        <SolutionsToggleFooter
          label={solutionsLabel}
          onPress={() => props.onSolutionsDisplayToggle?.(exercise.id)}
          value={shouldShowSolutions}
        />
      )}
    </KeyboardRoom>
  );
});
ExerciseCard.displayName = 'ExerciseCard';

const TryAgainHeader = ({ color, onPress }: { color: string; onPress?: () => void }) => (
  <MiniHeader containerStyle={styles.tryAgain}>
    <NativeTouchable accessibilityRole="button" onPress={onPress} testID="try-again-header">
      <View style={styles.tryAgainButton}>
        <MaterialIcons name="refresh" size={18} color={color} />
        <Text style={[styles.tryAgainText, { color }]}>PRATICAR NOVAMENTE</Text>
      </View>
    </NativeTouchable>
  </MiniHeader>
);

const styles = styleSheet.create({
  room: { flex: 1 },
  content: { alignItems: 'center', paddingVertical: 30 },
  column: { maxWidth: layoutConstants.CHAPTER_CONTENT_WIDTH, width: '100%' },
  tryAgain: { borderBottomWidth: 3, justifyContent: 'center' },
  tryAgainButton: { alignItems: 'center', flexDirection: 'row', gap: 8, minHeight: 47, paddingHorizontal: 16 },
  tryAgainText: { fontFamily: 'Lato-Bold', fontSize: 14 },
});
