import { isEqual } from 'es-toolkit';
import { memo } from 'react';
import { View } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import { defaultExerciseIdForAssignment, defaultQuestionIdForAssignment } from '@/model/answers/assignmentIds';
import { getAssignmentAnswer } from '@/model/answers/getAnswer';
import type { Activity } from '@/model/records/activity';
import type { Member } from '@/model/records/people';
import { useAppSelector } from '@/store/hooks';
import { ReadOnlyAnswerField } from '@/ui/grading/ReadOnlyAnswerField';
import { useGrowingCount } from '../corrections/useGrowingCount';

interface AssignmentAnswersProps {
  activity: Activity;
  students: Member[];
}

export function AssignmentAnswers({ activity, students }: AssignmentAnswersProps) {
  const { id, answerKind, syllabusId } = activity;
  const count = useGrowingCount(students.length);
  return (
    <View style={styles.list}>
      {students.slice(0, count).map((student) => (
        <AssignmentAnswer
          key={student.membershipId}
          activityId={id}
          answerKind={answerKind}
          student={student}
          syllabusId={syllabusId}
        />
      ))}
    </View>
  );
}

interface AssignmentAnswerProps extends Pick<Activity, 'answerKind' | 'syllabusId'> {
  activityId: string;
  student: Member;
}

/** Each report brings new records of all students. Only an answer in which something has changed is drawn again. */
const AssignmentAnswer = memo(function AssignmentAnswer({ activityId, student, ...asked }: AssignmentAnswerProps) {
  const answer = useAppSelector(
    ({ answers }) => getAssignmentAnswer(answers[activityId]?.[student.membershipId]),
    isEqual,
  );
  return (
    <ReadOnlyAnswerField
      {...asked}
      activityId={activityId}
      answerRecordedAt={answer?.recordedAt}
      attachments={answer?.attachments}
      exerciseId={defaultExerciseIdForAssignment}
      initialAnswerText={answer?.textAnswer}
      isTeacherView
      photoURIs={answer?.photoURIs}
      questionId={defaultQuestionIdForAssignment}
      showAnswerInfo
      student={student}
    />
  );
}, isEqual);

const styles = styleSheet.create({ list: { gap: 28, paddingVertical: 14 } });
