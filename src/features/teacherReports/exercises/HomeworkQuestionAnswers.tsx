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
  /** Of the reader's letters. */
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
        // By its student: a comment that is being written stays with its answer when others come above it.
        <QuestionAnswer key={given.student.membershipId} {...question} {...given} />
      ))}
    </View>
  );
}

/** A report brings new records of everything: only what is different in them is drawn again. */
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
