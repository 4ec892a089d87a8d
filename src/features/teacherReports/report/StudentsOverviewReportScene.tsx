/*
 * Lists the students of a report by name, each with a tag for how far they have got and, in a
 * graded activity, their result. The status from the report decides whether a row can be opened
 * and has a figure, while the tag shows that status after getShownStatus has fitted it to the
 * activity's life cycle. ReportList does the layout, and AwaitedReport stands in until the report
 * has come. The heading of the figures is itself a button, which opens the explanation drawn
 * beside the list.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useState } from 'react';
import { Text, View } from 'react-native';
import { sortAlphabetically } from '@/common/arrayUtils';
import { clipWithDots } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { useNavigator } from '@/kit/contexts/NavigatorContext';
import { ProfilePicture } from '@/kit/media/ProfilePicture';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import { getStudentParticipationStatusFromReport } from '@/model/activities/deliveries';
import { computeActivityGradeAverageFromStatistics, getHomeworkMaxGrade } from '@/model/activities/grades';
import { isExam } from '@/model/activities/kinds';
import { hasEnded, hasStarted } from '@/model/activities/lifeCycle';
import { getQuestionGradeText } from '@/model/answers/grades';
import type { Activity, ParticipationStatus } from '@/model/records/activity';
import { getSyllabusColor } from '@/model/syllabi/presentation';
import { ExplanationModal } from '@/ui/reports/ExplanationModal';
import type { ReportTabProps } from './ExercisesOverviewReportScene';
import { ParticipationStatusTag } from './ParticipationStatusTag';
import { AwaitedReport, ReportList } from './ReportList';

const explanation = 'A porcentagem de acertos é referente às questões corrigidas.';

/** The tab "TURMA": who took part, and how each student did. */
export function StudentsOverviewReportScene({ activity, syllabus, reported, scrollableViewProps }: ReportTabProps) {
  const navigator = useNavigator();
  const [isExplained, setExplained] = useState(false);
  const { report } = reported;
  // No hook may follow this return, or React would meet a different number of them once the report
  // comes.
  if (!report) return <AwaitedReport reported={reported} scrollableViewProps={scrollableViewProps} />;

  const open = (memberId: string) =>
    navigator.present({ screen: 'ActivityStudentReport', props: { activityId: activity.id, memberId } });
  const maxGrade = getHomeworkMaxGrade(activity);
  // Statistics may be missing for the whole class or for one student, so the function called here
  // must accept undefined.
  const getGrade = (memberId: string) =>
    computeActivityGradeAverageFromStatistics(report.statistics.statisticsByStudent?.[memberId], maxGrade);
  const rows = sortAlphabetically(report.students, 'name').map((student) => {
    const status = getStudentParticipationStatusFromReport(report, student.membershipId);
    // Tells by exclusion: 'has_started', 'delivered' and 'forced_delivery' count as begun. Both
    // onPress and getFigure hang on this one value, which keeps the arrow and the press in step as
    // ReportList needs.
    const hasBegun = status !== 'not_delivered' && status !== 'hasnt_started';
    return {
      item: { student, status, hasBegun },
      key: student.membershipId,
      onPress: hasBegun ? () => open(student.membershipId) : undefined,
    };
  });
  return (
    <>
      <ReportList
        figureTitle={
          activity.isGraded && (
            <NativeTouchable onPress={() => setExplained(true)} testID="correct-percentage-info-btn">
              <View style={styles.explained}>
                <Text style={styles.title}>Acerto</Text>
                <MaterialCommunityIcons color={colors.NEUTRAL_XDARK} name="information-outline" size={16} />
              </View>
            </NativeTouchable>
          )
        }
        getFigure={({ student, hasBegun }) =>
          hasBegun ? getQuestionGradeText(getGrade(student.membershipId), maxGrade) : null
        }
        renderName={({ student: { name, profilePictureURI }, status }) => {
          // Changes the tag alone. The row was already judged by the status from the report, and
          // since 'not_delivered' and 'hasnt_started' both count as not begun, the two can't
          // contradict each other.
          const shown = getShownStatus(activity, status);
          return (
            <View style={styles.student}>
              <ProfilePicture memberName={name} pictureSize={32} pictureURI={profilePictureURI} />
              <View style={styles.texts}>
                <Text style={styles.name}>{clipWithDots(name, 20)}</Text>
                {shown && <ParticipationStatusTag participationStatus={shown} />}
              </View>
            </View>
          );
        }}
        rows={rows}
        scrollableViewProps={scrollableViewProps}
        title="Estudante"
      />
      <ExplanationModal
        buttonColor={getSyllabusColor(syllabus)}
        onHide={() => setExplained(false)}
        title="Acerto das questões"
        visible={isExplained}
      >
        {explanation}
      </ExplanationModal>
    </>
  );
}

/** While students can still hand in, "not_delivered" shows as not begun: nobody has failed to hand in yet. */
function getShownStatus(activity: Activity, status: ParticipationStatus | undefined) {
  // Undefined leaves the tag out, so before the start a row shows just the picture and the name.
  if (!hasStarted(activity)) return undefined;
  // An exam counts as final from its start, even while its end lies ahead.
  const isFinal = hasEnded(activity) || isExam(activity);
  // While homework runs, 'not_delivered' turns into 'hasnt_started' and reads "Não iniciou"; once
  // it has ended, the same status reads "Não realizou". Other statuses pass unchanged.
  return status === 'not_delivered' && !isFinal ? 'hasnt_started' : status;
}

const styles = styleSheet.create({
  explained: { alignItems: 'center', flexDirection: 'row', gap: 4 },
  title: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Bold', fontSize: 14 },
  student: { alignItems: 'center', flexDirection: 'row', gap: 12 },
  texts: { flexShrink: 1, gap: 4 },
  name: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 16 },
});
