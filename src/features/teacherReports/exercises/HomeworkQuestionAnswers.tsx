import { isEqual } from 'es-toolkit';
import { memo } from 'react';
import { View } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import { getAnswerKind } from '@/model/answers/getAnswerKind';
import type { StudentAnswer } from '@/model/answers/getAnswersToQuestion';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import { ReadOnlyAnswerField } from '@/ui/grading/ReadOnlyAnswerField';
import { usePageAnswers } from './PageAnswersContext';

interface AnsweredQuestion {
  activityId: string;
  syllabusId: string;
  exercise: ExerciseV2;
  questionId: string;
  /** In points. */
  maxGrade?: number;
  /** How large the reader wants the letters, as a factor. */
  scale: number;
  onPhotoPress(exerciseId: string, questionId: string, memberId: string): void;
}

/** Under a question: what the students answered, to be corrected. */
export function HomeworkQuestionAnswers(question: AnsweredQuestion) {
  const answers = usePageAnswers(question.questionId);
  if (answers.length === 0) return null;
  return (
    <View style={styles.list}>
      {answers.map((given) => (
        // The key is the student: a comment that is being written stays with its answer when others appear above it.
        <QuestionAnswer key={given.student.membershipId} {...question} {...given} />
      ))}
    </View>
  );
}

/** Each report brings new records of all answers. Only an answer in which something has changed is drawn again. */
const QuestionAnswer = memo(function QuestionAnswer({
  exercise,
  questionId,
  student,
  answer,
  choice,
  onPhotoPress,
  ...place
}: AnsweredQuestion & StudentAnswer) {
  const { exerciseId } = exercise;
  return (
    <ReadOnlyAnswerField
      {...place}
      answerKind={getAnswerKind(answer, answer.choiceId ? 'choice' : null, exercise, questionId)}
      answerRecordedAt={answer.recordedAt}
      attachments={answer.attachments}
      exerciseId={exerciseId}
      initialAnswerText={answer.textAnswer}
      onPhotoPress={() => onPhotoPress(exerciseId, questionId, student.membershipId)}
      photoURIs={answer.photoURIs}
      questionId={questionId}
      showAnswerInfo
      student={student}
      studentChoice={choice}
    />
  );
}, isEqual);

const styles = styleSheet.create({ list: { gap: 16, marginBottom: 32, marginTop: 16 } });
