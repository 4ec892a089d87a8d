import { memo } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { ExerciseRenderer, type ExerciseRendererProps } from './ExerciseRenderer';
import { useChapterExercises } from './useChapterExercises';

interface ExerciseCardPreviewProps
  extends Pick<ExerciseRendererProps, 'areAnswersPublic' | 'exercise' | 'primaryColor' | 'scale' | 'showIsNewTag'> {
  style?: StyleProp<ViewStyle>;
}

/** An exercise as a small picture. Touches and screen readers get the button around it, not the exercise itself. */
export const ExerciseCardPreview = memo(function ExerciseCardPreview({ style, ...exercise }: ExerciseCardPreviewProps) {
  const chapter = useChapterExercises();
  return (
    <View
      accessibilityElementsHidden
      importantForAccessibility="no-hide-descendants"
      pointerEvents="none"
      style={style}
    >
      <ExerciseRenderer
        {...exercise}
        chapterId={chapter?.chapterId}
        onQuestionSolutionDisplayToggle={chapter?.onQuestionSolutionDisplayToggle}
        questionIdsDisplayingSolutions={chapter?.questionIdsDisplayingSolutions}
        secondaryColor={exercise.primaryColor}
        showChoices={false}
        syllabusId={chapter?.syllabusId}
      />
    </View>
  );
});
ExerciseCardPreview.displayName = 'ExerciseCardPreview';
