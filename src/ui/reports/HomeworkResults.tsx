import type { ReactNode } from 'react';
import { View } from 'react-native';
import { padDigits } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import homeworkEvaluation from '@/img/homeworkEvaluation.png';
import questionsEvaluated from '@/img/questionsEvaluated.png';
import { CloseButton } from '@/kit/buttons/CloseButton';
import { Header } from '@/kit/headers/Header';
import { getAccessConfigurationText } from '@/model/activities/access';
import { getReportEndDate } from '@/model/activities/lifeCycle';
import type { ProcessedQuestionInfo } from '@/model/activities/questionEntries';
import { getQuestionGradeText } from '@/model/answers/grades';
import type { Activity } from '@/model/records/activity';
import { AccessConfigurationExplanation } from './AccessConfigurationExplanation';
import { HomeworkAnswersReport } from './HomeworkAnswersReport';
import { ReportHeader } from './ReportHeader';

interface HomeworkResultsProps {
  homework: Activity;
  questions: readonly ProcessedQuestionInfo[];
  studentName: string;
  color: string;
  /** For an activity without a title. */
  defaultTitle: string;
  gradedAnswersCount: number;
  studentHomeworkGrade: number | null;
  studentHomeworkMaxGrade: number | null;
  isDisplayingGradeAsPoints: boolean;
  shouldShowStudentGrades: boolean;
  /** Whether the student has handed in. It only matters in the student's own view. */
  hasSubmitted?: boolean;
  isCoordinatorOrTeacherView?: boolean;
  /** A spinner or a button to retry, above the questions. Absent once all their grades are known. */
  placeholder?: ReactNode;
  onClose(): void;
  onExercisePress?(exerciseId: string): void;
}

/** How one student did in one activity, for the student and for the teacher. */
export function HomeworkResults({
  homework,
  questions,
  studentName,
  color,
  defaultTitle,
  gradedAnswersCount,
  studentHomeworkGrade,
  studentHomeworkMaxGrade,
  isDisplayingGradeAsPoints,
  shouldShowStudentGrades,
  hasSubmitted = false,
  isCoordinatorOrTeacherView = false,
  placeholder,
  onClose,
  onExercisePress,
}: HomeworkResultsProps) {
  const { accessConfiguration, startDate, title } = homework;
  const isActivityGraded = Boolean(homework.isGraded);
  const access = getAccessConfigurationText(accessConfiguration, isActivityGraded, isCoordinatorOrTeacherView);
  const isMissing = !hasSubmitted && !isCoordinatorOrTeacherView;
  const boxes = [
    {
      image: homeworkEvaluation,
      title: isDisplayingGradeAsPoints ? 'Nota' : 'Desempenho médio',
      value: getQuestionGradeText(studentHomeworkGrade, studentHomeworkMaxGrade),
    },
    {
      image: questionsEvaluated,
      title: 'Itens corrigidos',
      value: shouldShowStudentGrades ? `${padDigits(gradedAnswersCount, 2)}/${padDigits(questions.length, 2)}` : '---',
    },
  ];
  return (
    <View style={styles.screen}>
      <Header
        bgColor={color}
        leftComponent={<CloseButton color={colors.NEUTRAL_LIGHTEST} onPress={onClose} />}
        textColor={colors.NEUTRAL_LIGHTEST}
      >
        {studentName}
      </Header>
      <HomeworkAnswersReport
        extraHeaderComponent={
          <>
            <ReportHeader
              color={color}
              endDate={getReportEndDate(homework)}
              homeworkResultsBoxes={isActivityGraded ? boxes : []}
              isActivityGraded={isActivityGraded}
              startDate={startDate}
              title={title || defaultTitle}
            />
            {access && (
              <AccessConfigurationExplanation
                color={color}
                explanationText={access.explanationText}
                hideTooltip={isMissing}
                title={isMissing ? 'Você não entregou esta atividade' : access.title}
              />
            )}
            {placeholder && <View style={styles.placeholder}>{placeholder}</View>}
          </>
        }
        isActivityGraded={isActivityGraded}
        isDisplayingGradeAsPoints={isDisplayingGradeAsPoints}
        onExercisePress={onExercisePress}
        questions={questions}
      />
    </View>
  );
}

const styles = styleSheet.create({
  screen: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 },
  placeholder: { height: 160 },
});
