import { getActivityChapterDescriptions } from '@/data/selectors/activityChapters';
import { BasicRetryComponent } from '@/kit/feedback/errorViews';
import { Spinner } from '@/kit/feedback/Spinner';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import { countGradedAnswers } from '@/model/activities/grades';
import { getDefaultTitleFromChapter } from '@/model/activities/labels';
import { getSyllabusColor } from '@/model/syllabi/presentation';
import { useAppSelector } from '@/store/hooks';
import { HomeworkResults } from '@/ui/reports/HomeworkResults';
import type { ReportProps } from './StudentActivityReportScene';
import { useAwaitedGrades } from './useAwaitedGrades';
import { useReportExercises } from './useReportExercises';
import { useStudentGrades } from './useStudentGrades';

export function OlderReport({ activity, syllabus, isActivitySubmitted, primaryColor, ...actions }: ReportProps) {
  const exercises = useReportExercises({ activity, syllabus });
  const [chapter] = useAppSelector((state) => getActivityChapterDescriptions(state, syllabus, activity));
  const studentName = useAppSelector((state) => state.user.name);
  const { shouldShowStudentGrades, grade, maxGrade, getQuestions } = useStudentGrades(activity, isActivitySubmitted);
  const questions = getQuestions(exercises?.data ?? []);
  const grades = useAwaitedGrades(activity, questions);
  return (
    <ResourceDependency leave="close" onLeave={actions.onClose} resources={exercises ? { exercises } : {}}>
      {() => (
        <HomeworkResults
          {...actions}
          color={primaryColor ?? getSyllabusColor(syllabus)}
          defaultTitle={getDefaultTitleFromChapter({ chapter })}
          gradedAnswersCount={countGradedAnswers(activity)}
          hasSubmitted={isActivitySubmitted}
          homework={activity}
          isDisplayingGradeAsPoints={Object.keys(activity.pointsByQuestionId).length > 0}
          placeholder={
            grades.areAwaited && (grades.isLoading ? <Spinner /> : <BasicRetryComponent performRetry={grades.load} />)
          }
          questions={questions}
          shouldShowStudentGrades={shouldShowStudentGrades}
          studentHomeworkGrade={grade}
          studentHomeworkMaxGrade={maxGrade}
          studentName={studentName}
        />
      )}
    </ResourceDependency>
  );
}
