import { useContext } from 'react';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { DEPRECATED_ChipButton } from '@/kit/buttons/DEPRECATED_ChipButton';
import { FloatingButtonPositioner } from '@/kit/buttons/FloatingButtonPositioner';
import { MiniFooter } from '@/kit/cards/MiniFooter';
import { InViewContext } from '@/kit/contexts/InViewContext';
import { BaseSpinner } from '@/kit/feedback/Spinner';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { QuestionType } from '@/model/records/exercise';
import { withAnswerableDrawingAndEssay } from '../answers/withAnswerableDrawingAndEssay';
import { ChapterHelpButton } from '../chapters/help/ChapterHelpButton';
import { TextAnswerFooter } from './TextAnswerFooter';

/** The text field under a card, for the student's answer to the whole exercise. */
export const AnswerableTextAnswerFooter = withAnswerableDrawingAndEssay(TextAnswerFooter);

export interface ExerciseCardFooterProps {
  exercise: ExerciseV2;
  exerciseKind?: QuestionType;
  chapterId?: string;
  primaryColor: string;
  /** True in continuing education, where teachers read each other's answers. */
  areAnswersPublic?: boolean;
  selectedChoiceId?: string | null;
  /** The student has confirmed the choice, and waits to learn whether it was right. */
  isResultAwaited?: boolean;
  onAddPublicAnswerPress?: () => void;
  onChapterHelpButtonPress?: () => void;
  onEssayExerciseAnswerConfirmed?: () => void;
  onMultipleChoiceExerciseAnswerConfirmed?: () => void;
}

const nothing = () => undefined;
const confirmTexts = {
  editing: { isEmpty: 'RESPONDER', hasAnswer: 'RESPONDER' },
  notEditing: { isEmpty: 'CONFERIR RESPOSTA', hasAnswer: 'RESPONDER' },
};

/** Where people answer the exercise of a card, or confirm a choice. */
export function ExerciseCardFooter(props: ExerciseCardFooterProps) {
  const { exercise, exerciseKind, chapterId, onChapterHelpButtonPress = nothing } = props;
  const isInView = useContext(InViewContext);
  const isEssay = exerciseKind === 'Essay';
  if (props.areAnswersPublic) {
    return isEssay ? <PublicAnswerFooter onPress={props.onAddPublicAnswerPress} /> : null;
  }
  if (isEssay) {
    return (
      <AnswerableTextAnswerFooter
        blur={!isInView}
        chapterId={chapterId}
        exercise={exercise}
        onChapterHelpButtonPress={onChapterHelpButtonPress}
        onToggleEditButtonPress={props.onEssayExerciseAnswerConfirmed}
        questionId={null}
        toggleEditButtonAlwaysEnabled
        toggleEditButtonTexts={confirmTexts}
      />
    );
  }
  const hasChoice = Boolean(props.selectedChoiceId);
  if (props.isResultAwaited) {
    return (
      <MiniFooter containerStyle={[styles.choice, styles.chosen]}>
        <BaseSpinner color={props.primaryColor} />
      </MiniFooter>
    );
  }
  return (
    <MiniFooter containerStyle={[styles.choice, hasChoice && styles.chosen]}>
      {!hasChoice && (
        <View style={styles.help}>
          <ChapterHelpButton onPress={onChapterHelpButtonPress} />
        </View>
      )}
      <FloatingButtonPositioner visible={hasChoice}>
        <DEPRECATED_ChipButton
          label="Responder"
          onPress={props.onMultipleChoiceExerciseAnswerConfirmed}
          primaryColor={props.primaryColor}
          type="primary"
        />
      </FloatingButtonPositioner>
    </MiniFooter>
  );
}

const PublicAnswerFooter = ({ onPress }: { onPress?: () => void }) => (
  <MiniFooter containerStyle={styles.public}>
    <View style={styles.column}>
      <NativeTouchable accessibilityRole="button" onPress={onPress}>
        <View style={styles.add}>
          <Text style={styles.addText}>Adicionar resposta...</Text>
        </View>
      </NativeTouchable>
    </View>
  </MiniFooter>
);

const styles = styleSheet.create({
  choice: { justifyContent: 'center', overflow: 'hidden', paddingHorizontal: 16 },
  chosen: { borderTopColor: colors.NEUTRAL_LIGHTEST, minHeight: 65 },
  help: { flex: 1, flexDirection: 'row', maxWidth: layoutConstants.CHAPTER_CONTENT_WIDTH },
  public: { justifyContent: 'center', minHeight: 80 },
  column: { flex: 1, maxWidth: layoutConstants.CHAPTER_CONTENT_WIDTH },
  add: { justifyContent: 'center', minHeight: 50, paddingHorizontal: 16 },
  addText: { color: colors.BLUE_TWO, fontFamily: 'Lato-Bold', fontSize: 14, textTransform: 'uppercase' },
});
