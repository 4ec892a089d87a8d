import { getActivityChapterDescriptions } from '@/data/selectors/activityChapters';
import { EscapableView } from '@/kit/headers/EscapableView';
import { countGradedAnswers } from '@/model/activities/grades';
import { getDefaultTitleFromChapter } from '@/model/activities/labels';
import { getSyllabusColor } from '@/model/syllabi/presentation';
import { useAppSelector } from '@/store/hooks';
import { HomeworkResults } from '@/ui/reports/HomeworkResults';
import type { ReportProps } from './StudentActivityReportScene';
import { useReport } from './useReport';

export function OlderReport(props: ReportProps) {
  const { activity, syllabus, isActivitySubmitted, primaryColor, onClose, onExercisePress } = props;
  const { grade, maxGrade, questions, placeholder, shouldShowStudentGrades } = useReport(props);
  const [chapter] = useAppSelector((state) => getActivityChapterDescriptions(state, syllabus, activity));
  const studentName = useAppSelector((state) => state.user.name);
  if (!questions) {
    return (
      <EscapableView buttonType="close" onEscape={onClose}>
        {placeholder}
      </EscapableView>
    );
  }
  return (
    <HomeworkResults
      color={primaryColor ?? getSyllabusColor(syllabus)}
      defaultTitle={getDefaultTitleFromChapter({ chapter })}
      gradedAnswersCount={countGradedAnswers(activity)}
      hasSubmitted={isActivitySubmitted}
      homework={activity}
      isDisplayingGradeAsPoints={Object.keys(activity.pointsByQuestionId).length > 0}
      onClose={onClose}
      onExercisePress={onExercisePress}
      placeholder={placeholder}
      questions={questions}
      shouldShowStudentGrades={shouldShowStudentGrades}
      studentHomeworkGrade={grade}
      studentHomeworkMaxGrade={maxGrade}
      studentName={studentName}
    />
  );
}
