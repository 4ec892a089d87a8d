import { Text } from 'react-native';
import type { AnswerKind } from '@/model/records/activity';
import type { Attachment } from '@/model/records/attachment';
import { answerStyles } from './answerStyles';
import { BesideText } from './BesideText';
import { ChoiceAnswer } from './ChoiceAnswer';
import { GoogleDriveAnswerField } from './GoogleDriveAnswerField';
import { PhotoAnswerField } from './PhotoAnswerField';
import type { AnsweringStudent } from './TitleRow';

interface AnswerBodyProps {
  answerKind?: AnswerKind | null;
  /** The letter of the chosen alternative. */
  studentChoice?: string | null;
  initialAnswerText?: string | null;
  photoURIs?: readonly string[];
  attachments?: readonly Attachment[];
  student?: AnsweringStudent | null;
  isTeacherView?: boolean;
  /** Photos and files can be added and removed. A text can't be changed here, only in a `TypedAnswer`. */
  canEditAnswer?: boolean;
  isAssignment?: boolean;
  onPhotoPress?: () => void;
  onAnswerAttachmentsChange?: (attachments: Attachment[]) => void;
  scale?: number;
}

/** Draws an answer: the letter of a choice, a text, photos or files. Of the kind "drawing" it shows nothing. */
export function AnswerBody({
  answerKind,
  studentChoice,
  initialAnswerText,
  photoURIs,
  attachments,
  student,
  isTeacherView,
  canEditAnswer,
  isAssignment,
  onPhotoPress,
  onAnswerAttachmentsChange,
  scale = 1,
}: AnswerBodyProps) {
  switch (answerKind) {
    case 'choice':
      return <ChoiceAnswer letter={studentChoice} scale={scale} />;
    case 'text':
      return (
        <>
          <Text style={answerStyles.get(scale).text}>{initialAnswerText || 'Sem resposta'}</Text>
          {!!initialAnswerText && (
            <BesideText {...{ photoURIs, attachments, student, isTeacherView, onPhotoPress, scale }} />
          )}
        </>
      );
    case 'photo':
      return (
        <PhotoAnswerField
          canEditAnswer={canEditAnswer}
          onPhotoPress={onPhotoPress}
          photoURIs={photoURIs}
          scale={scale}
        />
      );
    case 'google_drive_file':
      return (
        <GoogleDriveAnswerField
          attachments={attachments}
          canEditAnswer={canEditAnswer}
          isAssignment={isAssignment}
          isTeacherView={isTeacherView}
          onAnswerAttachmentsChange={onAnswerAttachmentsChange}
          student={student}
        />
      );
    default:
      return null;
  }
}
