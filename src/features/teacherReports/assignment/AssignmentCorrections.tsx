import { useState } from 'react';
import { getStudentsWhoDeliveredHomework } from '@/data/selectors/activityReports';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { useNavigator } from '@/kit/contexts/NavigatorContext';
import { BasicRetryComponent } from '@/kit/feedback/errorViews';
import { Spinner } from '@/kit/feedback/Spinner';
import { isSyllabusIntervalCurrent } from '@/model/syllabi/intervals';
import { useAppSelector } from '@/store/hooks';
import { StudentAssignment } from '@/ui/activities/StudentAssignment';
import { openAttachment } from '@/ui/attachments/openAttachment';
import { ActivityFeedbackContextProvider } from '@/ui/grading/ActivityFeedbackContext';
import { MultidirectionalStudentsSelector } from '@/ui/grading/MultidirectionalStudentsSelector';
import { CorrectionsHeader } from '../corrections/CorrectionsHeader';
import { useLeavingCorrections } from '../corrections/useLeavingCorrections';
import type { ReportedActivity } from '../TeacherReportGate';
import { useActivityReport } from '../useActivityReport';
import { AssignmentAnswers } from './AssignmentAnswers';
import { useAssignmentLog } from './useAssignmentLog';

interface AssignmentCorrectionsProps extends ReportedActivity {
  initialStudentId: string | null;
}

/** What was asked, and under it what the students gave, to be corrected. */
export function AssignmentCorrections({ activity, syllabus, initialStudentId }: AssignmentCorrectionsProps) {
  const { id, instructions, attachments, hasExceededDeadline } = activity;
  const navigator = useNavigator();
  const { report, hasFailed, isRefreshing, refresh } = useActivityReport(id);
  const students = useAppSelector((state) => getStudentsWhoDeliveredHomework(state, id));
  const canEditFeedback = useAppSelector((state) => isSyllabusIntervalCurrent(getSelectedSyllabusInterval(state)));
  const [selectedId, selectStudent] = useState(initialStudentId);
  // The header can name only students who have given an answer. For any other it names the whole class: so the answers
  // of all show.
  const studentId = students.some(({ membershipId }) => membershipId === selectedId) ? selectedId : null;
  const leave = useLeavingCorrections(id, { warnsOfUnreturned: true });
  const logSubmitted = useAssignmentLog({ activity, syllabus });
  return (
    <ActivityFeedbackContextProvider
      canEditAnswerGrade={canEditFeedback && hasExceededDeadline}
      canEditFeedback={canEditFeedback}
      showGrade
    >
      <StudentAssignment
        header={
          <CorrectionsHeader
            activity={activity}
            canEditFeedback={canEditFeedback}
            onBack={leave}
            onSubmitted={(_, isPublished) => logSubmitted(isPublished)}
            studentsSelector={
              <MultidirectionalStudentsSelector
                currentStudentId={studentId}
                onSelectedStudentChange={selectStudent}
                students={students}
              />
            }
          />
        }
      >
        {!!instructions && <StudentAssignment.Instructions content={instructions} />}
        <StudentAssignment.AttachmentList
          assignmentAttachments={attachments}
          onAttachmentPress={(attachment) => void openAttachment(attachment, navigator)}
        />
        <StudentAssignment.Separator />
        {report ? (
          <AssignmentAnswers
            activity={activity}
            students={students.filter(({ membershipId }) => !studentId || membershipId === studentId)}
          />
        ) : hasFailed && !isRefreshing ? (
          <BasicRetryComponent performRetry={refresh} />
        ) : (
          <Spinner />
        )}
      </StudentAssignment>
    </ActivityFeedbackContextProvider>
  );
}
