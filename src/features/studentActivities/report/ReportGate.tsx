import { type ReactNode, useEffect, useEffectEvent } from 'react';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { EscapablePermanentErrorComponent } from '@/kit/feedback/errorViews';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import type { Activity } from '@/model/records/activity';
import type { JoinedSyllabus } from '@/model/records/syllabus';
import { useAppSelector } from '@/store/hooks';
import { SegmentContextProvider } from '@/ui/syllabi/SegmentContextProvider';
import { useActivityLog } from '../useActivityLog';
import { useStudentActivity } from '../useStudentActivity';

export interface ReportedActivity {
  activity: Activity;
  syllabus: JoinedSyllabus;
}

interface ReportGateProps {
  activityId: string;
  isActivitySubmitted: boolean;
  /** Where the student came from. */
  referrer?: string;
  /** Of the analytics event that is sent as the report opens. */
  eventName: string;
  onClose(): void;
  children(reported: ReportedActivity): ReactNode;
}

/** Holds a report back until its activity is there. */
export function ReportGate({ activityId, onClose, children, ...view }: ReportGateProps) {
  const hasInterval = useAppSelector((state) => Boolean(getSelectedSyllabusInterval(state)));
  const { resources } = useStudentActivity(activityId);
  if (!hasInterval) return <EscapablePermanentErrorComponent buttonType="close" onEscape={onClose} />;
  return (
    <ResourceDependency leave="close" onLeave={onClose} resources={resources}>
      {({ activity, syllabus }) => (
        <SegmentContextProvider fromActivityId={{ activityId }}>
          <ReportView {...view} activity={activity} syllabus={syllabus} />
          {children({ activity, syllabus })}
        </SegmentContextProvider>
      )}
    </ResourceDependency>
  );
}

type ReportViewProps = ReportedActivity & Pick<ReportGateProps, 'eventName' | 'isActivitySubmitted' | 'referrer'>;

/** Sends the event once, as the report opens. */
function ReportView({ eventName, isActivitySubmitted, ...logged }: ReportViewProps) {
  const log = useActivityLog(logged);
  const tell = useEffectEvent(() => log({ Mixpanel: eventName }, { Submitted: isActivitySubmitted }));
  useEffect(() => tell(), []);
  return null;
}
