/*
 * Draws the rows of an activity's questions, each with its number, its kind and the average
 * reached on it. Until the report has come AwaitedReport stands in; after that ResourceDependency
 * waits for the exercises, and getActivityQuestionStatistics joins them with the report's
 * statistics into rows for ReportList. A press on a row opens the report of the exercise that the
 * question belongs to. The props type declared here also serves the students' tab, so one parent
 * can draw either.
 */
import { Text } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { getActivityExercisesResourceSelector } from '@/data/selectors/activityExercises';
import { useNavigator } from '@/kit/contexts/NavigatorContext';
import { getTabViews } from '@/kit/gates/getTabViews';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import type { ScrollableViewProps } from '@/kit/headers/ScrollViewWithSVP';
import { getHomeworkMaxGrade } from '@/model/activities/grades';
import { getActivityQuestionStatistics } from '@/model/activities/questionRows';
import { getQuestionGradeAverage, getQuestionGradeText } from '@/model/answers/grades';
import { getQuestionNumber } from '@/model/answers/questions';
import { useAppSelector } from '@/store/hooks';
import type { ReportedActivity } from '../TeacherReportGate';
import type { ReportOfActivity } from '../useActivityReport';
import { AwaitedReport, ReportList } from './ReportList';

export interface ReportTabProps extends ReportedActivity {
  /**
   * Carries the report together with the state of its fetching, which AwaitedReport reads while
   * there is no report.
   */
  reported: ReportOfActivity;
  scrollableViewProps: ScrollableViewProps;
}

/** The tab "QUESTÕES": how the class did on each question. */
export function ExercisesOverviewReportScene({ activity, syllabus, reported, scrollableViewProps }: ReportTabProps) {
  const navigator = useNavigator();
  const exercises = useAppSelector(getActivityExercisesResourceSelector(syllabus, activity, true));
  const { report } = reported;
  // Has to come after the hooks above, since React needs the same hooks called on each draw. Below
  // this line report is known to be present.
  if (!report) return <AwaitedReport reported={reported} scrollableViewProps={scrollableViewProps} />;

  const open = (exerciseIndex: number) =>
    navigator.push({
      screen: 'ActivityExercisesReport',
      props: { activityId: activity.id, exerciseIndex, syllabusId: activity.syllabusId },
    });
  // A max grade of null or 0 counts as none, and the column is then headed as a percentage. The
  // heading is passed on only for graded activities.
  const figureTitle = getHomeworkMaxGrade(activity) ? 'Nota média por questão' : '% de acerto';
  return (
    <ResourceDependency {...getTabViews(scrollableViewProps)} resources={{ exercises }}>
      {(data) => (
        <ReportList
          figureTitle={activity.isGraded ? figureTitle : undefined}
          getFigure={(question) => getQuestionGradeText(getQuestionGradeAverage(question), question.maxGrade)}
          renderName={(question) => (
            <>
              <Text style={styles.number}>
                {`Nº ${getQuestionNumber(question.exerciseIndex, question.questionIndex, question.belongToCompoundExercise)}`}
              </Text>
              <Text style={styles.kind}>{question.isMultipleChoice ? 'Alternativa' : 'Dissertativa'}</Text>
            </>
          )}
          rows={getActivityQuestionStatistics(activity, data.exercises, report.statistics.statisticsByQuestion).map(
            (item) => ({
              item,
              key: `${item.exerciseIndex}-${item.questionIndex}`,
              // Questions of one exercise share its index, which is why the key above joins both
              // indices: rows "2-0" and "2-1" stay distinct, yet both open exercise index 2.
              onPress: () => open(item.exerciseIndex),
            }),
          )}
          scrollableViewProps={scrollableViewProps}
          title="Questão"
        />
      )}
    </ResourceDependency>
  );
}

const styles = styleSheet.create({
  number: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 16 },
  kind: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', fontSize: 14 },
});
