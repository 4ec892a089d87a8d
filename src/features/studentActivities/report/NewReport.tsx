import { BasicRetryComponent } from '@/ui/feedback/errorViews';
import { Spinner } from '@/ui/feedback/Spinner';
import { useResources } from '@/ui/gates/useResources';
import { StudentActivityReport } from './StudentActivityReport';
import type { ReportProps } from './StudentActivityReportScene';
import { useReportExercises } from './useReportExercises';
import { useStudentGrades } from './useStudentGrades';

/** The grade waits for no exercises: it is on the device, they may not be. */
export function NewReport({ activity, syllabus, isActivitySubmitted, onClose, onExercisePress }: ReportProps) {
  const exercises = useReportExercises({ activity, syllabus });
  const { status, requestRefresh } = useResources(exercises ? { exercises } : {});
  const { grade, maxGrade, getQuestions } = useStudentGrades(activity, isActivitySubmitted);
  const isReady = status === 'success' || status === 'refreshing';
  return (
    <StudentActivityReport
      activity={activity}
      activityMaxGrade={maxGrade}
      isActivityDelivered={isActivitySubmitted}
      onClose={onClose}
      onExercisePress={onExercisePress}
      percentualGrade={grade === null ? null : grade / (maxGrade ?? 1)}
      placeholder={status === 'loading' ? <Spinner /> : <BasicRetryComponent performRetry={requestRefresh} />}
      questions={isReady ? getQuestions(exercises?.data ?? []) : null}
    />
  );
}
