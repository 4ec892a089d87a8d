import { useCallback, useState } from 'react';
import { areObjectsShallowEqual } from '@/common/utils';
import { getChapterDescriptionFromCollection } from '@/data/selectors/collections';
import { chapterAnswersByExerciseIdSelector } from '@/data/selectors/exercises';
import { Carousel } from '@/kit/pager/Carousel';
import { getExerciseAnswersStatuses, isQuestionAnswered } from '@/model/answers/isAnswered';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { Syllabus } from '@/model/records/syllabus';
import { defaultSubjectColors } from '@/model/subjects/knownSubjects';
import { useAppSelector, useFeature, useGetState, useIsOnline } from '@/store/hooks';
import { useFreshChapterAnswers } from '@/ui/answers/useFreshChapterAnswers';
import { ChapterHelpButtonContainer } from '@/ui/chapters/help/ChapterHelpButtonContainer';
import { ExercisesMenu } from '@/ui/exercises/ExercisesMenu';
import { RecommendedExercise } from './RecommendedExercise';
import { StudyPlanActivityChrome } from './StudyPlanActivityChrome';
import type { useStep } from './useStep';

interface RecommendedExercisesProps extends ReturnType<typeof useStep> {
  /** The step's id. Its answers are stored under this id, and not with the chapter's answers to the same exercises. */
  activityId: string;
  exercises: ExerciseV2[];
  chapterId: string;
  homeworkId?: string;
  syllabus: Pick<Syllabus, 'id' | 'collectionId'>;
  onClose(): void;
}

/** The exercises of a step, side by side. Once each has an answer, the student can mark the step as done. */
export function RecommendedExercises(props: RecommendedExercisesProps) {
  const { activityId, exercises, chapterId, homeworkId, syllabus, ...step } = props;
  const { collectionId } = syllabus;
  const [selectedIndex, select] = useState(0);
  const [openSolutions, toggleSolution] = useOpenSolutions();
  const isOnline = useIsOnline();
  const hasMenu = useFeature('activities-new-interface');
  const subject = useAppSelector(
    (state) => getChapterDescriptionFromCollection(state, { chapterId, collectionId })?.subject,
  );
  const statuses = useAppSelector(
    (state) => getExerciseAnswersStatuses(chapterAnswersByExerciseIdSelector(state, activityId), exercises),
    areObjectsShallowEqual,
  );
  useFreshChapterAnswers(activityId, collectionId);

  const getState = useGetState();
  // `isAnswered` reads the answers when it is called: else each letter in one answer would redraw all exercises.
  const isAnswered = useCallback(
    (exerciseId: string, questionId: string) =>
      isQuestionAnswered(chapterAnswersByExerciseIdSelector(getState(), activityId), exerciseId, questionId),
    [getState, activityId],
  );
  const selected = exercises[selectedIndex];
  return (
    <StudyPlanActivityChrome
      {...step}
      chapterHelpButton={
        selected && (
          <ChapterHelpButtonContainer
            activityId={homeworkId}
            chapterId={chapterId}
            collectionId={collectionId}
            exerciseId={selected.exerciseId}
            syllabusId={syllabus.id}
          />
        )
      }
      exercisesMenu={
        hasMenu && (
          <ExercisesMenu
            exerciseAnswerStatusesById={statuses}
            exercises={exercises}
            onSelectExercise={select}
            selectedExerciseIndex={selectedIndex}
          />
        )
      }
      isMarkAsDoneButtonDisabled={!isOnline || Object.values(statuses).includes('not-answered')}
      title={`${selectedIndex + 1} de ${exercises.length}`}
    >
      <Carousel
        borderBetweenCards={0}
        count={exercises.length}
        howMuchToShowOfNeighboringCards={0}
        onSelectedIndexChange={select}
        renderCard={(index) => {
          const exercise = exercises[index];
          return (
            exercise && (
              <RecommendedExercise
                activityId={activityId}
                exercise={exercise}
                index={index}
                onQuestionSolutionDisplayToggle={toggleSolution}
                questionIdsDisplayingSolutions={openSolutions}
                showCheckSolutionButton={isAnswered}
                subject={subject ?? defaultSubjectColors}
              />
            )
          );
        }}
        selectedIndex={selectedIndex}
      />
    </StudyPlanActivityChrome>
  );
}

function useOpenSolutions() {
  const [openIds, setOpenIds] = useState<ReadonlySet<string>>(new Set());
  const toggle = useCallback(
    (questionId: string) =>
      setOpenIds((before) => {
        const next = new Set(before);
        if (!next.delete(questionId)) next.add(questionId);
        return next;
      }),
    [],
  );
  return [openIds, toggle] as const;
}
