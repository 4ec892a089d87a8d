import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { CenteredGrid } from '@/kit/layout/CenteredGrid';
import { DividerListView } from '@/kit/lists/DividerListView';
import type { ProcessedQuestionInfo } from '@/model/activities/questionEntries';
import { getQuestionGradeText } from '@/model/answers/grades';

interface HomeworkAnswersReportProps {
  questions: readonly ProcessedQuestionInfo[];
  isActivityGraded: boolean;
  isDisplayingGradeAsPoints: boolean;
  /** Over the names of the columns, which stay in view. */
  extraHeaderComponent?: ReactNode;
  /** Absent where the reader may not open the questions. */
  onExercisePress?(exerciseId: string): void;
}

/** Each question of a student's activity, with the teacher's comment and the grade. */
export function HomeworkAnswersReport({
  questions,
  isActivityGraded,
  isDisplayingGradeAsPoints,
  extraHeaderComponent,
  onExercisePress,
}: HomeworkAnswersReportProps) {
  return (
    <DividerListView
      data={questions.map((item) => ({
        item,
        key: item.questionId,
        onPress: onExercisePress && (() => onExercisePress(item.exerciseId)),
      }))}
      fixedHeight={false}
      // An array, not a fragment: `stickyHeaderIndices` needs the index of the row that stays in view.
      headers={[
        <View key="extra">{extraHeaderComponent}</View>,
        <CenteredGrid key="columns" style={styles.columns}>
          <View style={styles.row}>
            <Text style={[styles.columnName, styles.item]}>Itens</Text>
            <Text maxFontSizeMultiplier={1.2} style={[styles.columnName, styles.comment]}>
              Comentários
            </Text>
            {isActivityGraded && (
              <Text style={[styles.columnName, styles.grade]}>
                {isDisplayingGradeAsPoints ? 'Notas' : '% de acerto'}
              </Text>
            )}
          </View>
        </CenteredGrid>,
      ]}
      renderItem={({ questionNumberText, isMultipleChoice, feedback, grade, maxGrade, gradeText }) => (
        <View style={[styles.row, styles.question]}>
          <View style={styles.item}>
            <Text style={styles.number}>{`Nº ${questionNumberText}`}</Text>
            {/* In the column of a narrow phone larger letters would break the word. */}
            <Text maxFontSizeMultiplier={1.4} style={styles.text}>
              {isMultipleChoice ? 'Alternativa' : 'Dissertativa'}
            </Text>
          </View>
          <Text numberOfLines={3} style={[styles.text, styles.comment]}>
            {feedback?.comment}
          </Text>
          {isActivityGraded && (
            <Text style={[styles.text, styles.grade]}>
              {grade === null ? gradeText : getQuestionGradeText(grade, maxGrade)}
            </Text>
          )}
        </View>
      )}
      stickyHeaderIndices={[1]}
    />
  );
}

const styles = styleSheet.create({
  columns: { backgroundColor: colors.NEUTRAL_XXLIGHT },
  row: { alignItems: 'center', flex: 1, flexDirection: 'row', gap: 8, paddingVertical: 12 },
  question: { minHeight: 80 },
  // Each column's share of the width, by its longest word.
  item: { flex: 5 },
  comment: { flex: 5 },
  grade: { flex: 4 },
  columnName: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Bold', fontSize: 14 },
  number: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 16 },
  text: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', fontSize: 14 },
});
