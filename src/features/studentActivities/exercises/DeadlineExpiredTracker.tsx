import { useEffect, useEffectEvent } from 'react';
import { syncExam } from '@/actions/exams';
import { log } from '@/common/reports/log';
import type { Activity } from '@/model/records/activity';
import { useAppDispatch } from '@/store/hooks';
import { WithActivityStatus } from '@/ui/activities/WithActivityStatus';

interface DeadlineExpiredTrackerProps {
  exam: Activity;
  /** Asks for the forced hand-in. */
  onDeadlineExpired(endDate: Date): void;
}

/** In ms: long enough to learn that the teacher has moved the end. */
const timeToRecover = 10_000;

/** Watches the end of an exam, also one that its teacher brings about. Draws nothing. */
export const DeadlineExpiredTracker = ({ exam, onDeadlineExpired }: DeadlineExpiredTrackerProps) => (
  <WithActivityStatus activity={exam} timeSyncIntervalInMinutes={0.75}>
    {({ isClosedForStudent }) => (
      <CheckHasEnded exam={exam} hasEnded={isClosedForStudent} onDeadlineExpired={onDeadlineExpired} />
    )}
  </WithActivityStatus>
);

function CheckHasEnded({ exam, hasEnded, onDeadlineExpired }: DeadlineExpiredTrackerProps & { hasEnded: boolean }) {
  const dispatch = useAppDispatch();
  const { id } = exam;
  const expire = useEffectEvent(() => onDeadlineExpired(exam.endDate ?? new Date()));
  useEffect(() => {
    if (!hasEnded) return;
    log(`Exam ${id} has ended`);
    const timer = setTimeout(() => expire(), timeToRecover);
    void dispatch(syncExam(id));
    return () => clearTimeout(timer);
  }, [hasEnded, id, dispatch]);
  return null;
}
