import { useContext, useEffect } from 'react';
import { refreshActivityReport } from '@/actions/activities/activityReport';
import { logError } from '@/common/reports/log';
import { getActivityExercisesResourceSelector } from '@/data/selectors/activityExercises';
import { SegmentContext } from '@/kit/contexts/SegmentContext';
import { EscapableRetryComponent } from '@/kit/feedback/errorViews';
import { MobileAccessBlocker } from '@/kit/feedback/MobileAccessBlocker';
import { EscapableSpinner } from '@/kit/gates/EscapableSpinner';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import type { ScreenNavigator } from '@/kit/navigation';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { type ReportedActivity, TeacherReportGate } from '../TeacherReportGate';
import { useActivityReport } from '../useActivityReport';
import { ExercisesReport } from './ExercisesReport';

interface ActivityExercisesReportSceneProps {
  activityId: string;
  /** When absent, the activity's own syllabus counts. */
  syllabusId?: string;
  /** From 0. */
  exerciseIndex?: number;
  initialStudentId?: string | null;
  /** Whether the answers of all students show. Else only those of `initialStudentId`. */
  displayAllStudentsInHomework?: boolean;
  navigator: ScreenNavigator;
}

/** Where a teacher corrects the answers of a class, exercise by exercise. */
export function ActivityExercisesReportScene(props: ActivityExercisesReportSceneProps) {
  const { activityId, syllabusId, navigator } = props;
  const leave = () => navigator.pop();
  return (
    <TeacherReportGate activityId={activityId} leave="back" onLeave={leave} syllabusId={syllabusId}>
      {(reported) => <AnsweredExercises {...props} {...reported} onLeave={leave} />}
    </TeacherReportGate>
  );
}

function AnsweredExercises({
  activity,
  syllabus,
  exerciseIndex = 0,
  initialStudentId,
  displayAllStudentsInHomework = true,
  onLeave,
}: ActivityExercisesReportSceneProps & ReportedActivity & { onLeave(): void }) {
  const activityId = activity.id;
  const isForComputers = useContext(SegmentContext) === 'initial';
  const dispatch = useAppDispatch();
  const exercises = useAppSelector(getActivityExercisesResourceSelector(syllabus, activity, true));
  const { report, hasFailed, isRefreshing, refresh } = useActivityReport(activityId, { acceptsHeld: true });
  // As this screen closes, fetches the report anew: the screen below shows its figures, which corrections change.
  useEffect(() => () => void dispatch(refreshActivityReport(activityId)).catch(logError), [activityId, dispatch]);

  if (isForComputers) {
    return (
      <MobileAccessBlocker
        exitButtonLabel="Voltar"
        featureDescriptionText="navegar no Orvana para Fundamental Anos Iniciais"
        handleExitButtonPress={onLeave}
      />
    );
  }
  if (!report) {
    return hasFailed && !isRefreshing ? (
      <EscapableRetryComponent buttonType="back" onEscape={onLeave} performRetry={refresh} />
    ) : (
      <EscapableSpinner buttonType="back" onEscape={onLeave} />
    );
  }
  return (
    <ResourceDependency leave="back" onLeave={onLeave} resources={{ exercises }}>
      {(data) => (
        <ExercisesReport
          activity={activity}
          exercises={data.exercises}
          initialIndex={exerciseIndex}
          studentId={displayAllStudentsInHomework ? null : initialStudentId}
          syllabus={syllabus}
        />
      )}
    </ResourceDependency>
  );
}
