import { useContext } from 'react';
import { BoxTypeContext } from '../cells/BoxTypeContext';
import type { CellProps } from '../cells/CellLook';
import { PageContext } from '../cells/PageContext';
import { ExerciseRenderer } from '../exercises/ExerciseRenderer';

/** Numbered within its box, to be answered on paper. */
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
