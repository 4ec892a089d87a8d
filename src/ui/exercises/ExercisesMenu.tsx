import { useEffect, useState } from 'react';
import { Animated, Easing, ScrollView } from 'react-native';
import { eventBus } from '@/common/eventBus';
import { styleSheet } from '@/common/styles/styleSheet';
import { useAutoScrollToItemIndex } from '@/kit/lists/useAutoScrollToItemIndex';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import { type ExerciseAnswerStatus, ExercisesMenuItem, menuItemSizes } from './ExercisesMenuItem';

export interface ExercisesMenuProps {
  exercises: readonly Pick<ExerciseV2, 'exerciseId'>[];
  selectedExerciseIndex: number;
  onSelectExercise(index: number): void;
  /** In the order of the exercises. Without any, no points are shown. */
  exercisesPoints?: readonly number[];
  /** An exercise that is missing here is not answered. */
  exerciseAnswerStatusesById: Readonly<Record<string, ExerciseAnswerStatus>>;
  shouldHighlightUnansweredExercises?: boolean;
}

const { circle, withPoints, margin } = menuItemSizes;

/** A row with a button for each exercise. */
export function ExercisesMenu({
  exercises,
  selectedExerciseIndex,
  onSelectExercise,
  exercisesPoints = [],
  exerciseAnswerStatusesById,
  shouldHighlightUnansweredExercises = false,
}: ExercisesMenuProps) {
  const pulse = usePulse();
  const { scrollViewRef, onLayoutReady } = useAutoScrollToItemIndex({
    selectedIndex: selectedExerciseIndex,
    itemWidth: exercisesPoints.length > 0 ? withPoints : circle,
    itemHorizontalMargin: margin,
  });
  return (
    <ScrollView
      accessibilityHint="Selecione a questão que deseja abrir"
      accessibilityLabel="Menu de questões"
      contentContainerStyle={styles.row}
      horizontal
      keyboardShouldPersistTaps="handled"
      onLayout={onLayoutReady}
      ref={scrollViewRef}
      showsHorizontalScrollIndicator={false}
      style={styles.menu}
    >
      {exercises.map(({ exerciseId }, index) => {
        const status = exerciseAnswerStatusesById[exerciseId] ?? 'not-answered';
        return (
          <ExercisesMenuItem
            key={exerciseId}
            exerciseIndex={index}
            points={exercisesPoints[index]}
            isAnswered={status === 'answered'}
            isHighlighted={shouldHighlightUnansweredExercises && status === 'not-answered'}
            isSelected={index === selectedExerciseIndex}
            onSelectExercise={onSelectExercise}
            pulse={pulse}
          />
        );
      })}
    </ScrollView>
  );
}

/** Runs from 0 to 1 each time that the student tries to hand in: for the red rings around unanswered exercises. */
function usePulse() {
  const [pulse] = useState(() => new Animated.Value(1));
  useEffect(
    () =>
      eventBus.subscribe('activity.triedToDeliver', () => {
        pulse.setValue(0);
        Animated.timing(pulse, {
          toValue: 1,
          duration: 1500,
          easing: Easing.inOut(Easing.ease),
          useNativeDriver: true,
        }).start();
      }),
    [pulse],
  );
  return pulse;
}

const styles = styleSheet.create({
  menu: { flexGrow: 0 },
  row: { paddingLeft: 16, paddingVertical: 8 },
});
