import { useContext } from 'react';
import { BoxTypeContext } from '../cells/BoxTypeContext';
import type { CellProps } from '../cells/CellLook';
import { PageContext } from '../cells/PageContext';
import { ExerciseRenderer } from '../exercises/ExerciseRenderer';

/** An exercise that is answered on paper, numbered within its box. */
export function ReadOnlyExercise({ cell: { exercise }, look }: CellProps<'ExerciseCell'>) {
  const { exerciseIds = [] } = useContext(BoxTypeContext);
  const { showSolutions } = useContext(PageContext);
  if (!exercise) return null;
  return (
    <ExerciseRenderer
      exercise={exercise}
      index={exerciseIds.indexOf(exercise.id)}
      primaryColor={look.primaryColor}
      secondaryColor={look.secondaryColor}
      scale={look.scale}
      showSolutions={showSolutions}
      showTags={false}
    />
  );
}
