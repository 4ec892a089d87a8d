import { StudentActivityReport } from './StudentActivityReport';
import type { ReportProps } from './StudentActivityReportScene';
import { useReport } from './useReport';

/** Shows the grade at once, also while the questions are still being fetched. */
export function NewReport(props: ReportProps) {
  const { grade, maxGrade, questions, placeholder } = useReport(props);
  return (
    <StudentActivityReport
      activity={props.activity}
      activityMaxGrade={maxGrade}
      isActivityDelivered={props.isActivitySubmitted}
      onClose={props.onClose}
      onExercisePress={props.onExercisePress}
      percentualGrade={grade === null ? null : grade / (maxGrade ?? 1)}
      placeholder={placeholder}
      questions={questions}
    />
  );
}
