import { invariant } from '@/common/invariant';
import type { Attachment } from '@/model/records/attachment';
import { GoogleDriveAnswer } from '../drive/GoogleDriveAnswer';
import type { AnsweringStudent } from './TitleRow';

interface GoogleDriveAnswerFieldProps {
  /** Needed, like `onAnswerAttachmentsChange`, where the answer can be changed. */
  attachments?: readonly Attachment[];
  onAnswerAttachmentsChange?: (attachments: Attachment[]) => void;
  canEditAnswer?: boolean;
  isAssignment?: boolean;
  /** The thumbnails of new files are sent to the school with this student's token. */
  student?: AnsweringStudent | null;
  /** For a teacher who looks at a student's assignment. Nothing is drawn then. */
  isTeacherView?: boolean;
}

const none: Attachment[] = [];
const nothing = () => undefined;

export function GoogleDriveAnswerField({
  attachments,
  onAnswerAttachmentsChange,
  canEditAnswer = false,
  isAssignment,
  student,
  isTeacherView = false,
}: GoogleDriveAnswerFieldProps) {
  if (isTeacherView) return null;
  invariant(!canEditAnswer || attachments, 'attachments should not be undefined');
  invariant(!canEditAnswer || onAnswerAttachmentsChange, 'onAnswerAttachmentsChange should not be undefined');
  return (
    <GoogleDriveAnswer
      initialAttachments={attachments ?? none}
      isReadOnly={!canEditAnswer}
      isAssignment={isAssignment}
      onAttachmentsChange={onAnswerAttachmentsChange ?? nothing}
      student={student ?? undefined}
    />
  );
}
