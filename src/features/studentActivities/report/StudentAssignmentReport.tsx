import { Image, type ImageSourcePropType, ScrollView, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import homeworkEvaluation from '@/img/homeworkEvaluation.png';
import withoutStudentAnswer from '@/img/withoutStudentAnswer.png';
import withoutTeacherComment from '@/img/withoutTeacherComment.png';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { CloseButton } from '@/kit/buttons/CloseButton';
import { FloatingButtonPositioner } from '@/kit/buttons/FloatingButtonPositioner';
import { Header } from '@/kit/headers/Header';
import { CenteredGrid } from '@/kit/layout/CenteredGrid';
import type { Activity } from '@/model/records/activity';
import type { ExerciseAnswerFeedback } from '@/model/records/answer';
import { ReportHeader } from '@/ui/reports/ReportHeader';
import { getFullTitle } from '../cover/coverParts';

interface StudentAssignmentReportProps {
  activity: Activity;
  studentName: string;
  color: string;
  hasAnswer: boolean;
  feedback?: Pick<ExerciseAnswerFeedback, 'comment' | 'grade'>;
  onClose(): void;
  /** Absent where the student may not see the assignment. */
  onSeeActivityPress?(): void;
}

/** Whether a closed assignment was answered and corrected, with the grade and the teacher's comment. */
export const StudentAssignmentReport = ({
  activity,
  studentName,
  color,
  hasAnswer,
  feedback,
  onClose,
  onSeeActivityPress,
}: StudentAssignmentReportProps) => (
  <View style={styles.screen} testID="homework-results">
    <Header
      bgColor={color}
      leftComponent={<CloseButton color={colors.NEUTRAL_LIGHTEST} onPress={onClose} />}
      textColor={colors.NEUTRAL_LIGHTEST}
    >
      {studentName}
    </Header>
    <ScrollView contentContainerStyle={styles.scrolled}>
      <ReportHeader
        color={color}
        endDate={activity.endDate}
        homeworkResultsBoxes={[{ image: homeworkEvaluation, title: 'Desempenho', value: feedback?.grade || '---' }]}
        startDate={activity.startDate}
        title={getFullTitle(activity)}
      />
      <CenteredGrid style={styles.content}>
        {hasAnswer && feedback?.comment ? (
          <>
            <Text style={styles.heading}>Comentário do(a) prof.</Text>
            <Text style={styles.comment}>{feedback.comment}</Text>
          </>
        ) : (
          <Missing
            {...missing[getMissing(hasAnswer, Boolean(feedback))]}
            subtitle={
              hasAnswer && onSeeActivityPress && 'Para rever a atividade e/ou a resposta, clique em Ver atividade'
            }
          />
        )}
      </CenteredGrid>
    </ScrollView>
    {onSeeActivityPress && (
      <FloatingButtonPositioner>
        <ChipButton label="Ver atividade" onPress={onSeeActivityPress} type="BORDERED" />
      </FloatingButtonPositioner>
    )}
  </View>
);

const getMissing = (hasAnswer: boolean, hasFeedback: boolean) => {
  if (!hasAnswer) return 'answer';
  return hasFeedback ? 'comment' : 'feedback';
};

interface MissingProps {
  title: string;
  subtitle?: string | false;
  picture: ImageSourcePropType;
}

const missing: Record<ReturnType<typeof getMissing>, MissingProps> = {
  answer: { title: 'Você não respondeu essa atividade', picture: withoutStudentAnswer },
  feedback: { title: 'A/o prof. não corrigiu esta atividade', picture: withoutTeacherComment },
  comment: { title: 'A/o prof. não comentou nesta atividade', picture: withoutTeacherComment },
};

const Missing = ({ title, subtitle, picture }: MissingProps) => (
  <View style={styles.missing}>
    <Text style={styles.title}>{title}</Text>
    {!!subtitle && <Text style={styles.subtitle}>{subtitle}</Text>}
    <Image accessibilityLabel="" source={picture} style={styles.picture} />
  </View>
);

const styles = styleSheet.create({
  screen: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 },
  scrolled: { paddingBottom: 70 },
  content: { marginTop: 32 },
  heading: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 18, marginBottom: 16 },
  comment: {
    color: colors.NEUTRAL_XXDARK,
    fontFamily: 'Lato-Regular',
    fontSize: 16,
    lineHeight: 22,
    marginBottom: 24,
  },
  missing: { alignItems: 'center' },
  title: {
    color: colors.NEUTRAL_XXDARK,
    fontFamily: 'Lato-Bold',
    fontSize: 24,
    marginBottom: 16,
    textAlign: 'center',
  },
  subtitle: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 18, textAlign: 'center' },
  picture: { height: 200, marginVertical: 32, width: 280 },
});
