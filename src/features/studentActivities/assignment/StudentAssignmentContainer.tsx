import type { ReactNode } from 'react';
import { getActivityTypeLabel } from '@/model/activities/kinds';
import { isAnswered } from '@/model/answers/isAnswered';
import type { Activity } from '@/model/records/activity';
import type { Attachment } from '@/model/records/attachment';
import { useAppSelector, useFeature } from '@/store/hooks';
import { StudentAssignment } from '@/ui/activities/StudentAssignment';
import { AnswerField } from '@/ui/answers/AnswerField';
import { ActivityFeedbackContextProvider } from '@/ui/grading/ActivityFeedbackContext';
import { answerIds, getMyAssignmentAnswer, wholeAssignment } from './assignmentAnswer';

interface StudentAssignmentContainerProps {
  assignment: Activity;
  isClosed: boolean;
  showReportMode: boolean;
  notice: ReactNode;
  onAttachmentPress(attachment: Attachment): void;
  onExitRequested(): void;
  onPhotoPress(): void;
  onSubmitPress(): void;
}

/** What is asked, and under it the student's answer. */
export function StudentAssignmentContainer({
  assignment,
  isClosed,
  showReportMode,
  notice,
  onAttachmentPress,
  onExitRequested,
  onPhotoPress,
  onSubmitPress,
}: StudentAssignmentContainerProps) {
  const { id, title, instructions, attachments } = assignment;
  const user = useAppSelector((state) => state.user);
  const isNewInterface = useFeature('activities-new-interface');
  const hasAnswer = useAppSelector((state) => isAnswered(getMyAssignmentAnswer(state, id)));
  return (
    <StudentAssignment
      header={
        <StudentAssignment.Header
          assignmentTitle={title}
          assignmentTypeLabel={getActivityTypeLabel(assignment)}
          enableSubmitButton={hasAnswer}
          onExitRequested={onExitRequested}
          onSubmit={isClosed ? undefined : onSubmitPress}
          shouldShowActivityNewInterface={isNewInterface}
        />
      }
      notice={notice}
    >
      {!!instructions && <StudentAssignment.Instructions content={instructions} />}
      <StudentAssignment.AttachmentList assignmentAttachments={attachments} onAttachmentPress={onAttachmentPress} />
      <StudentAssignment.Separator />
      <ActivityFeedbackContextProvider canEditFeedback={false} showGrade={showReportMode}>
        <AnswerField
          activityId={id}
          canEditAnswer={!isClosed}
          exercise={wholeAssignment}
          isAssignment
          onPhotoPress={onPhotoPress}
          questionId={answerIds.questionId}
          student={user}
        />
      </ActivityFeedbackContextProvider>
    </StudentAssignment>
  );
}
