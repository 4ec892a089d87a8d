import type { ComponentProps } from 'react';
import { BoxColors } from '@/common/styles/colors';
import { RoundedBoxWithTitle } from '@/kit/cards/RoundedBoxWithTitle';
import type { Member } from '@/model/records/people';
import { AnswerBody } from '../answers/AnswerBody';
import { TitleRow } from '../answers/TitleRow';
import { AnswerFeedback } from './AnswerFeedback';
import { AnswerInfo } from './AnswerInfo';

type BodyProps = ComponentProps<typeof AnswerBody>;

interface ReadOnlyAnswerFieldProps extends Omit<BodyProps, 'student' | 'canEditAnswer' | 'onAnswerAttachmentsChange'> {
  student: Pick<Member, 'membershipId' | 'name' | 'profilePictureURI'>;
  activityId: string;
  exerciseId: string;
  questionId: string;
  syllabusId?: string;
  /** Of the question, in points. */
  maxGrade?: number | null;
  answerRecordedAt?: Date | null;
  /** Tells when the answer was saved. */
  showAnswerInfo?: boolean;
}

/** A student's answer as its teacher sees it, with the grade and the comment under it. */
export function ReadOnlyAnswerField({
  activityId,
  exerciseId,
  questionId,
  syllabusId,
  maxGrade,
  answerRecordedAt,
  showAnswerInfo = false,
  student,
  ...body
}: ReadOnlyAnswerFieldProps) {
  const { answerKind, scale, initialAnswerText } = body;
  return (
    <RoundedBoxWithTitle
      color={BoxColors.MAIN_LIGHT_BLUE}
      title={
        <TitleRow onActivityReport scale={scale} student={student}>
          {showAnswerInfo && <AnswerInfo hasText={!!initialAnswerText} recordedAt={answerRecordedAt} scale={scale} />}
        </TitleRow>
      }
    >
      <AnswerBody {...body} answerKind={answerKind === 'drawing' ? 'photo' : answerKind} />
      {answerKind !== 'choice' && (
        <AnswerFeedback
          exerciseId={exerciseId}
          homeworkId={activityId}
          maxGrade={maxGrade}
          questionId={questionId}
          studentId={student.membershipId}
          syllabusId={syllabusId}
        />
      )}
    </RoundedBoxWithTitle>
  );
}
