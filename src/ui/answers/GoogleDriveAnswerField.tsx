import { invariant } from '@/common/invariant';
import type { Attachment } from '@/model/records/attachment';
import { GoogleDriveAnswer } from '../drive/GoogleDriveAnswer';
import type { AnsweringStudent } from './TitleRow';

interface GoogleDriveAnswerFieldProps {
  /** Needed, as the handler is, where the answer can be changed. */
  attachments?: readonly Attachment[];
  onAnswerAttachmentsChange?: (attachments: Attachment[]) => void;
  canEditAnswer?: boolean;
  isAssignment?: boolean;
  /** Whose token sends the thumbnails. */
  student?: AnsweringStudent | null;
  /** Teachers see the files elsewhere. */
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
