import { View } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import { showFeedbacksAfterDeadline } from '@/model/activities/access';
import { countGradedAnswers } from '@/model/activities/grades';
import { isAssignment, isExam } from '@/model/activities/kinds';
import { getActivityPartialGradeText, type ProcessedQuestionInfo } from '@/model/activities/questionEntries';
import { getActivityPerformanceLevel } from '@/model/activities/reportTexts';
import type { Activity } from '@/model/records/activity';
import { StyledText } from '../cover/coverParts';
import { MotivationalCard } from './MotivationalCard';
import { StudentPerformanceBar } from './StudentPerformanceBar';

interface PerformanceInformationProps {
  activity: Activity;
  activityMaxGrade: number | null;
  /** 1 is full marks. Null until every gradable question is graded, or where the student may not see the grade. */
  percentualGrade: number | null;
  /** Null while they are not known. */
  questions: ProcessedQuestionInfo[] | null;
}

/** The grade, or how many questions are corrected so far. */
export function PerformanceInformation({ percentualGrade, ...report }: PerformanceInformationProps) {
  const { activity, activityMaxGrade } = report;
  if (percentualGrade === null) return <PartialPerformanceInformation {...report} />;
  return (
    <View style={styles.section}>
      <StyledText isBold size={20}>
        {isExam(activity) ? 'Nota:' : 'Desempenho:'}
      </StyledText>
      <StudentPerformanceBar
        activityMaxGrade={activityMaxGrade}
        activityType={activity.type}
        percentualGrade={percentualGrade}
      />
      <MotivationalCard performanceLevel={getActivityPerformanceLevel(percentualGrade)} />
    </View>
  );
}

type PartialProps = Pick<PerformanceInformationProps, 'activity' | 'questions'>;

function PartialPerformanceInformation({ activity, questions }: PartialProps) {
  const gradedCount = showFeedbacksAfterDeadline(activity) ? countGradedAnswers(activity) : 0;
  const areGradesKnown = questions?.every(({ isGradeAwaited }) => !isGradeAwaited);
  return (
    <View style={styles.section}>
      {!isAssignment(activity) && (
        <StyledText isBold size={16}>
          {`${gradedCount} de ${activity.gradableQuestionCount ?? 0} questões corrigidas`}
        </StyledText>
      )}
      {(gradedCount === 0 || areGradesKnown) && (
        <StyledText size={16}>{getPartialSentence(activity, gradedCount === 0 ? [] : (questions ?? []))}</StyledText>
      )}
    </View>
  );
}

function getPartialSentence(activity: Activity, questions: ProcessedQuestionInfo[]) {
  const grade = getActivityPartialGradeText(questions, activity.type);
  return grade
    ? `Por enquanto, ${isExam(activity) ? 'sua nota' : 'seu desempenho'} parcial é de ${grade}.`
    : 'A/o prof. ainda não devolveu a correção desta atividade.';
}

const styles = styleSheet.create({ section: { gap: 12 } });
