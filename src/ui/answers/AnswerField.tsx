import { useState } from 'react';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import { AnswerFeedback } from '../grading/AnswerFeedback';
import { AnswerBody } from './AnswerBody';
import { AnswerFrame, type AnswerFrameProps } from './AnswerFrame';
import { BesideText } from './BesideText';
import { TypedAnswer } from './TypedAnswer';
import { type AnswerProps, withAnswerableDrawingAndEssay } from './withAnswerableDrawingAndEssay';

interface PlainAnswerFieldProps extends AnswerProps, AnswerFrameProps {
  exercise: ExerciseV2;
  questionId: string | null;
  activityId?: string;
  /** Given when the field stands in a chapter. */
  chapterId?: string;
  canEditAnswer?: boolean;
  isAssignment?: boolean;
  /** Of the question, in points. */
  maxGrade?: number | null;
  /** Called when the student begins to write, and when they stop. */
  setEditingMode?: (isEditing: boolean) => void;
  onPhotoPress?: () => void;
}

/** The framed area under a question without choices, with its answer: a text, photos or files. */
export function PlainAnswerField(props: PlainAnswerFieldProps) {
  const { answerKind, canEditAnswer = false, chapterId, setEditingMode, initialAnswerText, onEditAnswer } = props;
  const { student, onActivityReport, failedPhotoUploads, mainColor, lightColor, scale } = props;
  const frame = { student, onActivityReport, failedPhotoUploads, mainColor, lightColor, scale };
  const feedback = props.activityId && props.questionId && student?.membershipId && answerKind !== 'choice' && (
    <AnswerFeedback
      homeworkId={props.activityId}
      exerciseId={props.exercise.exerciseId}
      questionId={props.questionId}
      studentId={student.membershipId}
      maxGrade={props.maxGrade}
    />
  );
  // Whoever deletes their whole text keeps the field: they may write another.
  const [isWriting, setWriting] = useState(false);

  if (canEditAnswer && (isWriting || answerKind === 'text')) {
    return (
      <TypedAnswer
        {...frame}
        place={props.place}
        initialAnswerText={initialAnswerText}
        placeholder={chapterId ? 'Responda aqui ou no seu caderno...' : 'Responda aqui'}
        onAnswerTextChange={props.onAnswerTextChange}
        onAnswerTextChangeFinished={props.onAnswerTextChangeFinished}
        onEditAnswer={onEditAnswer}
        onEditingChange={(isEditing) => {
          setWriting(isEditing);
          setEditingMode?.(isEditing);
        }}
      >
        <BesideText photoURIs={props.photoURIs} attachments={props.attachments} student={student} scale={scale} />
        {feedback}
      </TypedAnswer>
    );
  }
  return (
    <AnswerFrame {...frame} onPress={canEditAnswer ? onEditAnswer : undefined}>
      <AnswerBody
        answerKind={answerKind}
        initialAnswerText={initialAnswerText}
        photoURIs={props.photoURIs}
        attachments={props.attachments}
        student={student}
        // In a chapter the photos and files of an answer can be seen, but not changed.
        canEditAnswer={canEditAnswer && !chapterId}
        isAssignment={props.isAssignment}
        onPhotoPress={props.onPhotoPress}
        onAnswerAttachmentsChange={props.onAnswerAttachmentsChange}
        scale={scale}
      />
      {feedback}
    </AnswerFrame>
  );
}
PlainAnswerField.displayName = 'AnswerField';

/** `PlainAnswerField` with the answer of the signed-in student, which it also saves. */
export const AnswerField = withAnswerableDrawingAndEssay(PlainAnswerField);
