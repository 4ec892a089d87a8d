import type { ScreenNavigator } from '@/kit/navigation';
import { TeacherReportGate } from '../TeacherReportGate';
import { AssignmentCorrections } from './AssignmentCorrections';

interface TeacherAssignmentsSceneProps {
  assignmentId: string;
  /** Whose answer is shown first; null for those of the whole class. */
  studentId: string | null;
  syllabusId: string;
  navigator: ScreenNavigator;
}

/** Where a teacher corrects an assignment, which is answered as a whole. */
export const TeacherAssignmentsScene = ({
  assignmentId,
  studentId,
  syllabusId,
  navigator,
}: TeacherAssignmentsSceneProps) => (
  <TeacherReportGate activityId={assignmentId} leave="back" onLeave={() => navigator.pop()} syllabusId={syllabusId}>
    {(reported) => <AssignmentCorrections {...reported} initialStudentId={studentId} />}
  </TeacherReportGate>
);
