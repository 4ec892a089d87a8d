import { useContext } from 'react';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import { useAppSelector } from '@/store/hooks';
import { BoxTypeContext, boxTypesConstants } from '../cells/BoxTypeContext';
import type { CellLook, CellProps } from '../cells/CellLook';
import { PageContext } from '../cells/PageContext';
import { ExerciseRenderer } from './ExerciseRenderer';
import { useChapterExercises } from './useChapterExercises';

/** An exercise in a chapter's text. Boxes add it to their cells: in `cellTable` it would make a circle of imports. */
export const ExerciseCell = ({ cell: { exercise }, look }: CellProps<'ExerciseCell'>) =>
  exercise ? <ExerciseOfBox exercise={exercise} look={look} /> : null;

function ExerciseOfBox({ exercise, look }: { exercise: ExerciseV2; look: CellLook }) {
  const { boxType, accessedFrom = '', exerciseIds = [] } = useContext(BoxTypeContext);
  const chapter = useChapterExercises();
  const { showSolutions } = useContext(PageContext);
  const student = useAppSelector((state) => state.user);
  const isPractice = boxType === boxTypesConstants.practice;
  const isAnswerable = Boolean(
    chapter?.canAnswerExercise && (exercise.questions.length === 1 || chapter.has2020Features),
  );
  const order = chapter?.cardExercises.map(({ id }) => id) ?? exerciseIds;
  const index = order.indexOf(exercise.id);
  return (
    <ExerciseRenderer
      exercise={exercise}
      index={index < 0 ? undefined : index}
      accessedFrom={accessedFrom}
      canSelectChoice={isAnswerable}
      showAnswerableField={isAnswerable}
      chapterId={chapter?.chapterId}
      syllabusId={chapter?.syllabusId}
      collectionId={chapter?.collectionId}
      questionIdsDisplayingSolutions={chapter?.questionIdsDisplayingSolutions}
      onQuestionSolutionDisplayToggle={chapter?.onQuestionSolutionDisplayToggle}
      // Only in the practice box can students open solutions before their teacher has finished the chapter.
      showCheckSolutionButton={showSolutions ? undefined : chapter?.showCheckSolutionButton(!isPractice)}
      getSolutionInfoText={chapter?.getSolutionInfoText}
      showSolutions={showSolutions}
      student={student}
      primaryColor={look.primaryColor}
      secondaryColor={look.secondaryColor}
      scale={look.scale}
    />
  );
}
