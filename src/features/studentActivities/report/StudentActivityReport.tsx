import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { ReactNode } from 'react';
import { ScrollView, Text, View } from 'react-native';
import { getReadableScheduleInfo } from '@/common/dateUtils';
import { pluralize } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { useSegmentFont } from '@/kit/contexts/SegmentContext';
import { CenteredGrid } from '@/kit/layout/CenteredGrid';
import { isAssignment } from '@/model/activities/kinds';
import { getReportEndDate } from '@/model/activities/lifeCycle';
import type { ProcessedQuestionInfo } from '@/model/activities/questionEntries';
import { getActivityPerformanceLevel, getQuestionListInformativeText } from '@/model/activities/reportTexts';
import type { Activity } from '@/model/records/activity';
import { CoverHeader, StyledText } from '../cover/coverParts';
import { FullMarksConfetti } from './FullMarksConfetti';
import { InformationButton } from './InformationButton';
import { PerformanceInformation } from './PerformanceInformation';
import { QuestionList } from './QuestionList';

interface StudentActivityReportProps {
  activity: Activity;
  activityMaxGrade: number | null;
  isActivityDelivered: boolean;
  /** 1 is full marks. Null until every gradable question is graded, or where the student may not see the grade. */
  percentualGrade: number | null;
  /** Null while they are not known. */
  questions: ProcessedQuestionInfo[] | null;
  /** A spinner, or a button to try again, while exercises or the solutions that grade them are missing. Else null. */
  placeholder: ReactNode;
  onClose(): void;
  /** Absent where the student may not see the questions. */
  onExercisePress?(exerciseId: string): void;
}

/** How a closed activity went: the grade, then each question. */
export function StudentActivityReport({
  activity,
  isActivityDelivered,
  questions,
  placeholder,
  onClose,
  onExercisePress,
  ...performance
}: StudentActivityReportProps) {
  const { startDate } = activity;
  const { percentualGrade } = performance;
  const isActivityGradable = Boolean(activity.isGraded);
  const showsPerformance = isActivityDelivered && isActivityGradable;
  const hasFullMarks = showsPerformance && getActivityPerformanceLevel(percentualGrade ?? 0) === 'HIGH';
  const { text, information } = getQuestionListInformativeText({
    accessConfiguration: activity.accessConfiguration,
    activityType: activity.type,
    isActivityDelivered,
    isActivityGradable,
    percentualGrade,
  });
  const fontFamily = useSegmentFont('Italic');
  return (
    <View style={styles.screen}>
      <CoverHeader activity={activity} onClose={onClose} />
      <ScrollView>
        <CenteredGrid style={styles.content}>
          <View style={styles.sections}>
            {startDate && (
              <View style={styles.period}>
                <MaterialCommunityIcons color={colors.NEUTRAL_XDARK} name="calendar" size={16} />
                <View style={styles.dates}>
                  <StyledText size={14}>{getReadableScheduleInfo(startDate, getReportEndDate(activity))}</StyledText>
                </View>
              </View>
            )}
            {showsPerformance && <PerformanceInformation {...performance} activity={activity} questions={questions} />}
            <View style={styles.questions}>
              <StyledText isBold size={20}>
                {isAssignment(activity)
                  ? 'Trabalho'
                  : pluralize(questions?.length ?? activity.exerciseIds.length, 'Questão', 'Questões')}
              </StyledText>
              {!!text && (
                <View style={styles.sentence}>
                  <Text style={[styles.sentenceText, { fontFamily }]}>{text}</Text>
                  {information && <InformationButton {...information} />}
                </View>
              )}
              {questions && (
                <QuestionList
                  isActivityGradable={isActivityGradable}
                  onExercisePress={onExercisePress}
                  questions={questions}
                />
              )}
              {placeholder && <View style={styles.placeholder}>{placeholder}</View>}
            </View>
            <View style={styles.back}>
              <ChipButton label="Voltar" onPress={onClose} size="TALL" />
            </View>
          </View>
        </CenteredGrid>
      </ScrollView>
      <FullMarksConfetti hasFullMarks={hasFullMarks} />
    </View>
  );
}

const styles = styleSheet.create({
  screen: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 },
  content: { paddingVertical: 24 },
  sections: { gap: 32 },
  period: {
    alignItems: 'center',
    alignSelf: 'flex-start',
    backgroundColor: colors.NEUTRAL_XXLIGHT,
    borderRadius: 8,
    flexDirection: 'row',
    gap: 8,
    paddingHorizontal: 12,
    paddingVertical: 8,
  },
  dates: { flexShrink: 1 },
  questions: { gap: 12 },
  sentence: { alignItems: 'center', flexDirection: 'row' },
  sentenceText: { color: colors.NEUTRAL_XDARK, flexShrink: 1, fontSize: 14 },
  placeholder: { borderRadius: 8, height: 160, overflow: 'hidden' },
  back: { alignItems: 'center' },
});
