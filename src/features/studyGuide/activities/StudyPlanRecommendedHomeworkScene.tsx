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
  /** For each exercise the addresses of its bundle, one for each screen density. */
  exerciseBundleURIs: BundleURIs[];
  exerciseBundleEtags: string[];
  /** The homework from which the exercises come. */
  homeworkId?: string;
  /** Stands in place of all other exercises. */
  selfAssessmentExercise?: ExerciseV2;
}

/** The screen of a step with exercises. It opens without waiting for their chapter. */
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
