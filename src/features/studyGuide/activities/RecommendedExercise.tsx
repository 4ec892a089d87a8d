import { memo, useRef } from 'react';
import { ScrollView, type ScrollViewInstance } from 'react-native';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { useIsBigScreen } from '@/kit/contexts/OrientationContext';
import { CenteredGrid, Context as GridContext } from '@/kit/layout/CenteredGrid';
import { KeyboardRoom } from '@/kit/typing/KeyboardRoom';
import type { SubjectData } from '@/model/records/syllabus';
import { useAppSelector } from '@/store/hooks';
import { ExerciseRenderer, type ExerciseRendererProps } from '@/ui/exercises/ExerciseRenderer';

interface RecommendedExerciseProps
  extends Pick<
    ExerciseRendererProps,
    | 'exercise'
    | 'index'
    | 'onQuestionSolutionDisplayToggle'
    | 'questionIdsDisplayingSolutions'
    | 'showCheckSolutionButton'
  > {
  /** The id of the step in the study plan. */
  activityId: string;
  subject: Pick<SubjectData, 'color' | 'secondaryColor'>;
}

/** One exercise of a step, answered in place. */
export const RecommendedExercise = memo(function RecommendedExercise({
  activityId,
  subject,
  ...exercise
}: RecommendedExerciseProps) {
  const scrollView = useRef<ScrollViewInstance>(null);
  const isBig = useIsBigScreen();
  const student = useAppSelector(({ user }) => user);
  return (
    <KeyboardRoom scrollView={scrollView} style={styles.room}>
      <ScrollView ref={scrollView} contentContainerStyle={styles.content} keyboardShouldPersistTaps="handled">
        <GridContext
          value={{ contentMaxWidth: layoutConstants.CHAPTER_CONTENT_WIDTH, paddingHorizontal: isBig ? 16 : 0 }}
        >
          <CenteredGrid>
            <ExerciseRenderer
              {...exercise}
              canSelectChoice
              // Answers to a chapter are kept under the chapter's id, those to a step under the step's.
              chapterId={activityId}
              primaryColor={subject.color}
              secondaryColor={subject.secondaryColor ?? subject.color}
              showAnswerableField
              showExclusiveTag={false}
              showIsNewTag={false}
              student={student}
            />
          </CenteredGrid>
        </GridContext>
      </ScrollView>
    </KeyboardRoom>
  );
});

const styles = styleSheet.create({ room: { flex: 1 }, content: { paddingBottom: 80, paddingTop: 24 } });
