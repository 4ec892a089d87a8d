import { EscapableRetryComponent } from '@/kit/feedback/errorViews';
import { MobileAccessBlocker } from '@/kit/feedback/MobileAccessBlocker';
import { EscapableSpinner } from '@/kit/gates/EscapableSpinner';
import type { ScreenNavigator } from '@/kit/navigation';
import { isAssignment } from '@/model/activities/kinds';
import { TeacherReportGate } from '../TeacherReportGate';
import { useActivityReport } from '../useActivityReport';
import { useLateCorrections } from '../useLateCorrections';
import { useOfflineNotice } from '../useOfflineNotice';
import { ActivityStudentReport } from './ActivityStudentReport';

interface ActivityStudentReportSceneProps {
  activityId: string;
  /** The student's membership id. */
  memberId: string;
  navigator: ScreenNavigator;
}

/** How one student did in an activity, for teachers and coordinators. */
export function ActivityStudentReportScene({ activityId, memberId, navigator }: ActivityStudentReportSceneProps) {
  const { report, hasFailed, isRefreshing, refresh } = useActivityReport(activityId);
  useLateCorrections(refresh);
  useOfflineNotice('Sem conexão à internet');
  const close = () => navigator.pop();
  const wayOut = { buttonType: 'close', onEscape: close } as const;
  return (
    <TeacherReportGate activityId={activityId} onLeave={close}>
      {(reported) => {
        if (isAssignment(reported.activity)) {
          return (
            <MobileAccessBlocker
              exitButtonLabel="Voltar"
              featureDescriptionText="navegar no Orvana para trabalhos"
              handleExitButtonPress={close}
            />
          );
        }
        if (report) {
          return <ActivityStudentReport {...reported} memberId={memberId} onClose={close} report={report} />;
        }
        return hasFailed && !isRefreshing ? (
          <EscapableRetryComponent {...wayOut} performRetry={refresh} />
        ) : (
          <EscapableSpinner {...wayOut} />
        );
      }}
    </TeacherReportGate>
  );
}
