import { isNotNil } from 'es-toolkit';
import { getExercisesFromBundleResourceSelector } from '@/data/selectors/exerciseBundles';
import { getSyllabusResourceSelector } from '@/data/selectors/syllabus';
import { EscapablePermanentErrorComponent } from '@/kit/feedback/errorViews';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import { checkedResource } from '@/kit/gates/resourceSpecs';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { BundleURIs } from '@/model/records/activity';
import { useAppSelector } from '@/store/hooks';
import { RecommendedExercises } from './RecommendedExercises';
import { type StepProps, useStep } from './useStep';

interface StudyPlanRecommendedHomeworkSceneProps extends StepProps {
  exerciseIds: string[];
  /** For each exercise: where its bundle lies, by pixel ratio. */
  exerciseBundleURIs: BundleURIs[];
  exerciseBundleEtags: string[];
  /** Which the exercises come from. */
  homeworkId?: string;
  /** The only one to answer. */
  selfAssessmentExercise?: ExerciseV2;
}

/** The screen of a step with exercises. They don't wait for their chapter. */
export function StudyPlanRecommendedHomeworkScene(props: StudyPlanRecommendedHomeworkSceneProps) {
  const { activityId, chapterId, syllabusId, homeworkId, navigator, selfAssessmentExercise } = props;
  const step = useStep(props);
  const exercises = useAppSelector(
    getExercisesFromBundleResourceSelector(
      props.exerciseIds,
      props.exerciseBundleURIs,
      props.exerciseBundleEtags,
      true,
    ),
  );
  const syllabus = checkedResource(useAppSelector(getSyllabusResourceSelector(syllabusId)), isNotNil);
  const close = () => navigator.dismiss();
  return (
    <ResourceDependency leave="close" onLeave={close} resources={{ exercises, syllabus }}>
      {(data) => {
        const shown = selfAssessmentExercise ? [selfAssessmentExercise] : data.exercises;
        if (shown.length === 0) return <EscapablePermanentErrorComponent buttonType="close" onEscape={close} />;
        return (
          <RecommendedExercises
            {...step}
            activityId={activityId}
            chapterId={chapterId}
            exercises={shown}
            homeworkId={homeworkId}
            onClose={close}
            syllabus={data.syllabus}
          />
        );
      }}
    </ResourceDependency>
  );
}
