import { BasicRetryComponent } from '@/kit/feedback/errorViews';
import { Spinner } from '@/kit/feedback/Spinner';
import { useResources } from '@/kit/gates/useResources';
import { StudentActivityReport } from './StudentActivityReport';
import type { ReportProps } from './StudentActivityReportScene';
import { useAwaitedGrades } from './useAwaitedGrades';
import { useReportExercises } from './useReportExercises';
import { useStudentGrades } from './useStudentGrades';

/** The grade waits for no exercises: it is on the device, they may not be. */
export function NewReport({ activity, syllabus, isActivitySubmitted, onClose, onExercisePress }: ReportProps) {
  const exercises = useReportExercises({ activity, syllabus });
  const { status, requestRefresh } = useResources(exercises ? { exercises } : {});
  const { grade, maxGrade, getQuestions } = useStudentGrades(activity, isActivitySubmitted);
  const isReady = status === 'success' || status === 'refreshing';
  const questions = isReady ? getQuestions(exercises?.data ?? []) : null;
  const grades = useAwaitedGrades(activity, questions);
  const isLoading = status === 'loading' || (grades.areAwaited && grades.isLoading);
  return (
    <StudentActivityReport
      activity={activity}
      activityMaxGrade={maxGrade}
      isActivityDelivered={isActivitySubmitted}
      onClose={onClose}
      onExercisePress={onExercisePress}
      percentualGrade={grade === null ? null : grade / (maxGrade ?? 1)}
      placeholder={
        isLoading ? <Spinner /> : <BasicRetryComponent performRetry={isReady ? grades.load : requestRefresh} />
      }
      questions={questions}
    />
  );
}
