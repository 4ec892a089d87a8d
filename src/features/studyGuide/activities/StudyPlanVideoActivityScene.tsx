import { EscapablePermanentErrorComponent } from '@/kit/feedback/errorViews';
import type { StudyPlanVideo } from '@/model/records/materials';
import { useIsOnline } from '@/store/hooks';
import { RecommendedVideos } from './RecommendedVideos';
import { StudyPlanActivityChrome } from './StudyPlanActivityChrome';
import { type StepProps, useStep } from './useStep';

interface StudyPlanVideoActivitySceneProps extends StepProps {
  /** The colour that the step has in the plan. */
  color: string;
  /** The recommended one first. */
  videoOptions: StudyPlanVideo[];
}

/** The screen of a step with videos. */
export function StudyPlanVideoActivityScene(props: StudyPlanVideoActivitySceneProps) {
  const { activityTitle, chapterId, syllabusId, color, videoOptions, navigator } = props;
  const step = useStep(props);
  const isOnline = useIsOnline();
  const [first] = videoOptions;
  const close = () => navigator.pop();
  if (!first) return <EscapablePermanentErrorComponent buttonType="close" onEscape={close} />;
  return (
    <StudyPlanActivityChrome {...step} isMarkAsDoneButtonDisabled={!isOnline} onClose={close} title={activityTitle}>
      <RecommendedVideos
        chapterId={chapterId}
        color={color}
        recommended={first}
        syllabusId={syllabusId}
        videos={videoOptions}
      />
    </StudyPlanActivityChrome>
  );
}
