import { EXAM_EVENTS } from '@/model/activities/activityEvents';
import { isActivityClosedForStudent } from '@/model/activities/studentDelivery';
import type { Activity } from '@/model/records/activity';
import type { LogActivityEvent } from '../useActivityLog';
import { DeadlineExpiredTracker } from './DeadlineExpiredTracker';
import { StudentAnswerUploader } from './StudentAnswerUploader';

interface ExamWatchProps {
  exam: Activity;
  hasExpired: boolean;
  onDeadlineExpired(endDate: Date): void;
  log: LogActivityEvent;
}

/** While an exam is answered: saves it on the way, and hands it in when its time is over. */
export function ExamWatch({ exam, hasExpired, onDeadlineExpired, log }: ExamWatchProps) {
  const logSync = (status: string) => log({ Mixpanel: EXAM_EVENTS.AnswersSyncFinished }, { status });
  return (
    <>
      <DeadlineExpiredTracker exam={exam} onDeadlineExpired={onDeadlineExpired} />
      {!hasExpired && !isActivityClosedForStudent(exam) && (
        <StudentAnswerUploader
          activity={exam}
          alsoSyncWhenAnswersChange
          onUploadFailed={({ failureType }) => logSync(failureType)}
          onUploadSucceeded={() => logSync('success')}
          syncPeriodInMinutes={3}
        />
      )}
    </>
  );
}
